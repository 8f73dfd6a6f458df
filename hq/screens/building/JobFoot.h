#pragma once
#include "engine/ui/Button.h"
#include "hq/rules/LaboratoryJobs.h"
#include "hq/screens/building/SharesBar.h"

namespace torvane {

// Below the places of a job: what it brings, or how to begin, and the one thing to do about it.
class JobFoot : public Component {
public:
    // `canStart` is asked without a job only.
    void Show(LaboratoryJobs::State state, bool canStart);
    // Takes the place of the description. None for a job whose parts are of no interest any more.
    void ShowShares(const std::optional<SharesBar::Shares>& shares, std::string_view format);

    Ref<Label> description;
    Ref<SharesBar> shares;
    Ref<Button> start;
    Ref<Button> hurry;
    Ref<Button> collect;
    MEMBERS(description, shares, start, hurry, collect)
};

} // namespace torvane
