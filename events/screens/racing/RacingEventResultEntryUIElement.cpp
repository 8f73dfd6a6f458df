/*
 * Fills one row of an event's ranking in two steps. SetEntryData writes the team, its place,
 * points and time, and keeps the points in m_points; SetReward then finds the step that those
 * points reach and may show its credits. SetEntryData has to come first, or the prize would be
 * looked up for 0 points or for an earlier team's.
 */
#include "events/screens/racing/RacingEventResultEntryUIElement.h"

#include "cards/rules/Reward.h"
#include "core/locale/AmountText.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/EventPrizes.h"
#include "ui/common/PriceText.h"
#include "ui/common/ranking/PlaceText.h"

namespace torvane {

COMPONENT(RacingEventResultEntryUIElement, "RankRow")

using LocalizationHelpers::GetNumberFormated;

void RacingEventResultEntryUIElement::SetEntryData(const RankEntry& entry) {
    m_points = static_cast<int32_t>(entry.score);
    Object().Get<RankRow>()->Show(
        {std::to_string(entry.playerId), entry.Stat("UserName"), entry.Stat("Flag"), entry.Stat("Vip") == "true"});
    if (rank) rank->SetText(GetNumberFormated(int64_t{entry.rank}));
    if (ordinalRank) ShowPlace(*ordinalRank, entry.rank);
    points->SetText(GetNumberFormated(int64_t{m_points}) + " <sprite name=FLAG>");
    // A missing or unreadable time counts as 0. 3725000 milliseconds are shown as 01:02:05.
    const std::chrono::milliseconds time{ParseNumber(entry.Stat("TotalTime")).value_or(0)};
    if (totalTime) totalTime->SetText(Format("{0:hh\\:mm\\:ss}", time));
    // A row that is filled again must not keep the previous team's prize.
    reward->Object().SetActive(false);
}

// Only credits are worth a line.
void RacingEventResultEntryUIElement::SetReward(const UpgradableReward& steps) {
    const auto step = steps.GetStepByPoints(m_points);
    const auto won = step ? RewardOf(*step) : std::nullopt;
    const bool isShown = won && won->kind == Reward::Kind::Money && won->currency == Currency::Type::Credits;
    reward->Object().SetActive(isShown);
    // The time gives way even when there are no credits to show.
    if (totalTime) totalTime->Object().SetActive(false);
    if (!isShown) return;
    // On the player's bright row its picture would be lost.
    const bool isBright = IsOwn() && Object().Get<RankRow>()->background;
    isBright ? SetPrice(*reward, won->Amount()) : reward->SetText(AmountText(won->Amount()));
}

} // namespace torvane
