#pragma once
#include <string>

namespace torvane::EncryptionTool {

// Hides texts from casual readers, with AES-256. The password, the salt and the initialisation vector of 16 characters
// are the stored settings "EncryptionPassword", "EncryptionSalt" and "EncryptionVector"; without them both throw.

std::string Encrypt(const std::string& plainText);
// Throws for what Encrypt can't have written.
std::string Decrypt(const std::string& encryptedText);

} // namespace torvane::EncryptionTool
