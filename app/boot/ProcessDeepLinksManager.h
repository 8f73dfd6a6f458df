#pragma once
#include "engine/scene/GameSystem.h"

namespace torvane {

// Remembers by which address the game was opened last, through every restart.
class ProcessDeepLinksManager : public GameSystem {
public:
    void OnCreated() override;

    std::string deeplinkURL = "[none]";

private:
    void onDeepLinkActivated(const std::string& url);
};

} // namespace torvane
