/*
 * Encrypts a text with AES-256 in CBC mode and writes it as Base64, or goes the same way back.
 * Both directions run through Transform, which derives the key from the stored settings at each
 * call, so they have to find the same values there. The text is filled up to whole blocks with
 * zeros here, not by the library, and Decrypt cuts them off again.
 */
#include "core/util/EncryptionTool.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

#include <openssl/evp.h>

namespace torvane::EncryptionTool {
namespace {

// The block of AES in bytes, which is also the length that the vector must have.
constexpr size_t kBlock = 16;

using Bytes = std::vector<unsigned char>;

// An empty value counts as missing, so that no key is made from an empty password or salt.
std::string Setting(const char* key) {
    std::string value = System<Settings>().GetString(key);
    if (value.empty()) throw std::runtime_error("The setting " + std::string(key) + " is missing");
    return value;
}

// Runs the cipher over whole blocks.
Bytes Transform(const Bytes& input, bool encrypts) {
    // The number of rounds shapes the key: with another one, texts encrypted before can't be read
    // any more.
    constexpr int kRounds = 1000;
    const std::string password = Setting("EncryptionPassword");
    const std::string salt = Setting("EncryptionSalt");
    const std::string vector = Setting("EncryptionVector");
    // The cipher takes 16 bytes from a bare pointer and can't notice a shorter vector itself.
    if (vector.size() != kBlock) throw std::runtime_error("The setting EncryptionVector needs 16 characters");
    std::array<unsigned char, 32> key;
    const auto bytes = [](const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), bytes(salt),
                           static_cast<int>(salt.size()), kRounds, key.size(), key.data());

    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 &EVP_CIPHER_CTX_free);
    // The library may ask for room for one block more than the input; what isn't used is cut off
    // below.
    Bytes output(input.size() + kBlock);
    int length = 0;
    // With padding off and whole blocks as input, the update gives out everything, so no final
    // call follows.
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, key.data(), bytes(vector), encrypts) ||
        !EVP_CIPHER_CTX_set_padding(cipher.get(), 0) ||
        !EVP_CipherUpdate(cipher.get(), output.data(), &length, input.data(), static_cast<int>(input.size()))) {
        throw std::runtime_error("The cipher failed");
    }
    output.resize(static_cast<size_t>(length));
    return output;
}

} // namespace

std::string Encrypt(const std::string& plainText) {
    Bytes plain(plainText.begin(), plainText.end());
    // 7 bytes become 16, 16 stay 16, and an empty text stays empty.
    plain.resize((plain.size() + kBlock - 1) / kBlock * kBlock);
    const Bytes hidden = Transform(plain, true);
    // The encoder ends its text with a zero.
    std::string text((hidden.size() + 2) / 3 * 4 + 1, '\0');
    // 16 bytes get room for 24 characters and the zero; the returned length leaves the zero out.
    text.resize(static_cast<size_t>(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), hidden.data(),
                                                    static_cast<int>(hidden.size()))));
    return text;
}

std::string Decrypt(const std::string& encryptedText) {
    // Four characters give three bytes at the most, so the text's own length is room enough.
    Bytes hidden(encryptedText.size());
    const int length = EVP_DecodeBlock(hidden.data(), reinterpret_cast<const unsigned char*>(encryptedText.data()),
                                       static_cast<int>(encryptedText.size()));
    // The decoder counts the fill characters at the end as bytes.
    const size_t fill = encryptedText.size() - encryptedText.find_last_not_of('=') - 1;
    // 24 characters with two fill characters decode to 18 bytes, of which 16 count. A negative
    // length, for text that isn't Base64, is caught first, before it is turned into an unsigned
    // number.
    if (length < 0 || (static_cast<size_t>(length) - fill) % kBlock != 0) {
        throw std::invalid_argument("This is no encrypted text");
    }
    hidden.resize(static_cast<size_t>(length) - fill);
    const Bytes plain = Transform(hidden, false);
    std::string text(plain.begin(), plain.end());
    // Cuts the filling, so a text mustn't end in a zero of its own. When nothing else is left,
    // npos + 1 is 0 and all is erased.
    text.erase(text.find_last_not_of('\0') + 1);
    return text;
}

} // namespace torvane::EncryptionTool
