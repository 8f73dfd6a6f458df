#pragma once
#include "engine/base/Members.h"
#include "engine/device/ContentDelivery.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/DataFolder.h"
#include "engine/scene/Picture.h"

#include <optional>

namespace torvane {

// Says where the pictures lie. It has nothing to do with the game's own configuration.
class DeliveryConfiguration : public RemoteConfiguration {};

// Fetches pictures that come with a season, not with the game, and keeps them on the device for as long as they are
// current.
class ContentDeliveryService {
public:
    static constexpr const char* kConfigType = "ccd";
    static constexpr const char* kConfigKey = "CCD_CONFIG_KEY";

    // Every start begins with it; who asks for a picture meanwhile waits a moment.
    Task<> Initialize();
    // By a plain file name, like "RacePassBanner.png". None when the picture can't be had: the caller keeps what he
    // shows.
    Task<std::shared_ptr<const Picture>> GetSprite(std::string entryID);

    // Where they are kept; without it each one is fetched anew.
    std::optional<DataFolder> cache;

private:
    struct CcdConfig {
        std::string bucketId;
        std::string bucketName;
        std::string badgeName;
        MEMBERS(bucketId, bucketName, badgeName)
    };

    void ApplyCcdConfig();
    Task<bool> HasConfig() const;
    std::shared_ptr<const Picture> CheckCacheForAsset(const std::string& name, const std::string& hash) const;
    void SaveTextureToCache(const std::string& name, const std::string& bytes, const std::string& hash) const;

    std::optional<CcdConfig> m_ccdConfig;
    // Many pictures are asked for at each arrival.
    bool m_isMissingTold = false;
};

} // namespace torvane
