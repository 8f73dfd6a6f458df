/*
 * Shows the button that fits the state of a job, and either the description or the shares, never
 * both.
 */
#include "hq/screens/building/JobFoot.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(JobFoot, "Rectangle")

void JobFoot::Show(LaboratoryJobs::State state, bool canStart) {
    using enum LaboratoryJobs::State;
    start->Object().SetActive(state == None);
    // Set in every state, but it matters only while the start button is shown, that is without a
    // job.
    start->isInteractable = canStart;
    hurry->Object().SetActive(state == Running);
    collect->Object().SetActive(state == Over);
}

void JobFoot::ShowShares(const std::optional<SharesBar::Shares>& values, std::string_view format) {
    description->Object().SetActive(!values);
    shares->Object().SetActive(values.has_value());
    if (values) shares->Show(*values, format);
}

} // namespace torvane
