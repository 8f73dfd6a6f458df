#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// A store's present to its players: a livery that nobody else has, and the car that wears it.
class FreeLiveryPopup : public PopupInfo {
public:
    void Init() override;

    DERIVED_MEMBERS(PopupInfo)

private:
    static void GiveGift();
};

} // namespace torvane
