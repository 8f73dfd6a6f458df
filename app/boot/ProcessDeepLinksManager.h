#pragma once
#include "core/services/SingletonBehaviour.h"

namespace torvane {

// Remembers by which address the game was opened last, through every restart.
class ProcessDeepLinksManager : public SingletonBehaviour<ProcessDeepLinksManager> {
public:
    void AwakeInit() override;

    std::string deeplinkURL = "[none]";

private:
    void onDeepLinkActivated(const std::string& url);
};

} // namespace torvane
