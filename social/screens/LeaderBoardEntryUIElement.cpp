/*
 * Fills a ranking row from its entry: the team's part goes to the RankRow on the same object, and
 * the numbers are written here.
 */
#include "social/screens/LeaderBoardEntryUIElement.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SeasonRows, "LayoutSize")
COMPONENT(LeaderBoardEntryUIElement, "RankRow")

void LeaderBoardEntryUIElement::UpdateElement() {
    // Values below 1 give way to a substitute: rank 0 reads "-", while 0 races leave the label
    // empty.
    const auto show = [](Label& label, int32_t value, const char* none) {
        label.SetText(value < 1 ? none : LocalizationHelpers::GetNumberFormated(int64_t{value}));
    };
    const LeaderBoardEntry& entry = Data();
    Object().Get<RankRow>()->Show({entry.PlayerId, entry.TeamName, entry.Country, entry.HasPurchasedVipSubscription});
    show(*position, entry.Rank, "-");
    show(*races, entry.PlayedRaces, "");
    racesMark->SetActive(entry.PlayedRaces > 0);
    show(*points, entry.Pts, "");
    if (trade) trade->Show(entry.PlayerId);
}

} // namespace torvane
