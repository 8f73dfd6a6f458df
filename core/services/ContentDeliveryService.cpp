/*
 * Brings pictures from the delivery service and keeps them in a folder with their hashes.
 * Initialize signs in and fetches the configuration that says where the pictures lie. GetSprite
 * waits briefly for it, asks for the entry's current hash, and takes the kept picture if its hash
 * is the same; otherwise it downloads, checks and stores a new one. Its failures end in a warning
 * at most and no picture.
 */
#include "core/services/ContentDeliveryService.h"

#include "engine/platform/StoredRecord.h"
#include "engine/scene/Failure.h"

namespace torvane {
namespace {

// Names come from outside too, and name a file here.
bool IsPlainName(const std::string& name) {
    // "Banner.png" passes; "../Banner.png" fails by its first character and "/tmp/Banner.png" by
    // its slash.
    return !name.empty() && name.front() != '.' && name.find_first_of("/\\:") == std::string::npos;
}

std::string HashName(const std::string& name) { return name + "_hash"; }

// Teams choose their own pictures, and a small file may unfold into more than a device can hold.
std::shared_ptr<const Picture> ReadDelivered(const std::string& name, std::string bytes) {
    constexpr int kLargest = 4096;
    auto picture = Picture::Read(name, std::move(bytes));
    // The longer side decides: 4096 by 10 passes, 4097 by 1 doesn't. Kept pictures go through the
    // same check as new ones.
    if (std::max(picture->Width(), picture->Height()) > kLargest) throw std::runtime_error(name + " is too large");
    return picture;
}

} // namespace

Task<> ContentDeliveryService::Initialize() {
    VendorServices& vendor = System<VendorServices>();
    co_await vendor.Initialize();
    // The fetch comes after the sign-in; a player who is already signed in keeps that account.
    if (!vendor.IsSignedIn()) co_await vendor.SignInAnonymously();
    co_await System<DeliveryConfiguration>().Fetch(kConfigType);
    ApplyCcdConfig();
}

// Where the fetch has brought nothing the last one holds.
void ContentDeliveryService::ApplyCcdConfig() {
    const DeliveryConfiguration& remote = System<DeliveryConfiguration>();
    Settings& settings = System<Settings>();
    // What was fetched is stored first and then read back, so a new configuration and an old one
    // take the same path.
    if (remote.HasKey(kConfigKey)) settings.SetString(kConfigKey, remote.GetJson(kConfigKey));
    m_ccdConfig = GetRecord<CcdConfig>(settings, kConfigKey);
}

Task<bool> ContentDeliveryService::HasConfig() const {
    constexpr int kMostWaits = 4;
    // Four waits of 0.2 seconds make 0.8 at most, and they end as soon as the configuration is
    // there.
    for (int i = 0; i < kMostWaits && !m_ccdConfig; ++i) co_await UnscaledSeconds(0.2);
    co_return m_ccdConfig.has_value();
}

Task<std::shared_ptr<const Picture>> ContentDeliveryService::GetSprite(std::string entryID) {
    if (!co_await HasConfig()) {
        // The exchange gives back the old value, so only the first miss is logged.
        if (!std::exchange(m_isMissingTold, true)) Log::Warning("Failed to get CCD config");
        co_return nullptr;
    }
    try {
        if (!IsPlainName(entryID)) throw std::invalid_argument('"' + entryID + "\" is no plain file name");
        ContentDelivery& delivery = System<ContentDelivery>();
        // A copy, because ApplyCcdConfig may replace the member while this waits for an answer.
        const CcdConfig config = *m_ccdConfig;
        // The service is asked even for a kept picture, since only its hash tells whether that is
        // current. Without a connection there is thus no picture at all.
        const ContentDelivery::Entry entry = co_await delivery.FindEntry(config.bucketId, config.badgeName, entryID);
        if (auto known = CheckCacheForAsset(entryID, entry.content_hash)) co_return known;
        const std::string bytes = co_await delivery.GetContent(config.bucketId, entry.entryid);
        // Reading comes before saving: bytes that fail here throw and never reach the cache.
        auto picture = ReadDelivered(entryID, bytes);
        SaveTextureToCache(entryID, bytes, entry.content_hash);
        co_return picture;
    } catch (const std::exception& error) {
        Log::Warning(std::string("Failed to get entry: ") + error.what());
    }
    co_return nullptr;
}

std::shared_ptr<const Picture> ContentDeliveryService::CheckCacheForAsset(const std::string& name,
                                                                          const std::string& hash) const {
    // A picture without a stored hash counts as missing, as does one whose hash has changed.
    if (!cache || cache->Read(HashName(name)) != hash) return nullptr;
    try {
        return ReadDelivered(name, cache->Read(name).value_or(""));
    } catch (const std::exception& error) {
        Log::Warning(name + " is fetched again: " + error.what());
        // None means a miss to GetSprite, which then downloads the picture and overwrites the
        // damaged one.
        return nullptr;
    }
}

// The picture first: only with its hash does it count.
void ContentDeliveryService::SaveTextureToCache(const std::string& name, const std::string& bytes,
                                                const std::string& hash) const {
    if (!cache) return;
    Guarded(name, [&] {
        // The old hash goes first. If writing stops halfway, what is left has no hash and is
        // ignored, instead of passing under the old one.
        cache->Delete(HashName(name));
        cache->Write(name, bytes);
        cache->Write(HashName(name), hash);
    });
}

} // namespace torvane
