#pragma once
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Offers another quest in place of that one.
struct ChangeQuest {
    static constexpr const char* kLayout = "ChangeChallenge";
    std::string id;
};

class ChangeQuestPopup : public PopupFor<ChangeQuest> {
public:
    void Show(const ChangeQuest& offer) override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
