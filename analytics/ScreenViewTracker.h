#pragma once
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <string>
#include <vector>

namespace torvane {

// Tells the web-analytics service which screens are seen. What can't be told yet, because the network is away or the
// player hasn't accepted the terms, is told later with its age.
class ScreenViewTracker : public WorldSystem {
public:
    ScreenViewTracker();
    void Track(const std::string& screenID);
    void BeginFrame() override;

private:
    struct ScreenViewObject {
        std::string fullUrl;
        double viewTime = 0;
    };

    Task<> FindAdvertiser();
    std::string Address(const std::string& property, const std::string& screenID) const;

    // The advertising id and the player's id with the game's makers, as far as they are known.
    std::string m_cid = "unspecified";
    std::string m_uid = "unspecified";
    std::vector<ScreenViewObject> m_queue;
};

} // namespace torvane
