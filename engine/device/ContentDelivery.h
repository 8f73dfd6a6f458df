#pragma once
#include "engine/base/Members.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <map>
#include <string>

namespace torvane {

// Pictures that the game doesn't ship, by their path in a bucket's release. This one delivers what it was given.
class ContentDelivery {
public:
    struct Entry {
        std::string entryid;
        std::string path;
        std::string content_hash;
        MEMBERS(entryid, path, content_hash)
    };

    virtual ~ContentDelivery() = default;
    // Both fail when there is no such entry or no connection.
    virtual Task<Entry> FindEntry(std::string bucket, std::string badge, std::string path);
    virtual Task<std::string> GetContent(std::string bucket, std::string entryId);

    // The files' bytes by path.
    std::map<std::string, std::string> files;
    bool isReachable = true;
};

} // namespace torvane
