#pragma once
#include "core/content/CircuitVO.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// A circuit that the player may race on from now on.
struct NewTrack {
    static constexpr const char* kLayout = "NewTrackPopup";
    // The layout's own sample when there is none.
    std::optional<CircuitVO> circuit;
};

class NewTrackPopupController : public PopupFor<NewTrack> {
public:
    void Show(const NewTrack& news) override;

    Ref<Image> trackMapShadow;
    DERIVED_MEMBERS(PopupInfo, trackMapShadow)
};

} // namespace torvane
