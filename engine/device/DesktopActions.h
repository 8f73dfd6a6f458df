#pragma once
#include "engine/device/SystemActions.h"

namespace torvane {

// Really opens what the game asks for.
class DesktopActions : public SystemActions {
public:
    void KeepScreenAwake(bool awake) override;

protected:
    void Open(const std::string& address) override;
};

} // namespace torvane
