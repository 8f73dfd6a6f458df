/*
 * Shows the recycler in one of two ways: what the cards lying there would bring, or how far the
 * running job has come. GenerateInformation is the single entry; it reads the job anew and passes
 * its state on to the foot, the total and the tiles. While a job runs, each pass books the next
 * one a second later, so the panel finds the end of the job by itself. Leaving stops that and
 * empties the slots.
 */
#include "hq/screens/building/RecyclingPanelController.h"

#include "core/config/Configuration.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/BuildingUnlockStatus.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/building/JobFastTrack.h"
#include "player/time/TimeService.h"
#include "ui/common/PriceText.h"

#include <numeric>

namespace torvane {

COMPONENT(RecyclingPanelController)

void RecyclingPanelController::OnCreated() {
    foot->start->SetListener(*this, [this] { StartRecycling(); });
    foot->hurry->SetListener(*this, [this] { OpenFastTrackPopup(); });
    foot->collect->SetListener(*this, [this] { Collect(); });
    for (const auto& tile : tiles) tile->collect->SetListener(*this, [this] { Collect(); });
}

void RecyclingPanelController::GenerateInformation() {
    // A refresh may still be waiting from the last pass. Without this, a call from outside would
    // start a second chain of refreshes beside the first.
    CancelAllCalls();
    // The comparison rests on the order of the statuses: whatever comes before WAITING_UPGRADE
    // counts as not standing, and then not even the foot is shown.
    const bool stands = GetUnlockStatus(BuildingType::RECYCLING) >= BuildingUnlockStatus::WAITING_UPGRADE;
    foot->Object().SetActive(stands);
    if (!stands) return;
    const std::optional<TimedEvent> job = m_recycling.Job();
    job ? ShowJob(*job, LaboratoryJobs::StateOf(job)) : ShowOffer();
}

void RecyclingPanelController::ShowOffer() {
    const Recycling::Amounts cash = m_recycling.ComputeCash();
    const int32_t sum = std::accumulate(cash.begin(), cash.end(), 0);
    // Cards that bring nothing give a sum of 0, and the foot then learns that there is nothing to
    // start.
    foot->Show(LaboratoryJobs::State::None, sum > 0);
    foot->description->SetKey("RecyclingBuilding.Description", System<TimeService>().GetTimerString(Recycling::kTime));
    ShowCash(sum, Recycling::kTime);
}

void RecyclingPanelController::ShowCash(int32_t sum, std::chrono::milliseconds time) {
    // The split is computed here, while the sum comes from the caller: the offer's total, or the
    // one stored in the job. Amounts of 10, 20, 30 and 40 go to the bar as 30, 30 and 40.
    const Recycling::Amounts cash = m_recycling.ComputeCash();
    // Two places take common cards.
    foot->ShowShares(sum > 0 ? std::optional<SharesBar::Shares>({cash[0] + cash[1], cash[2], cash[3]}) : std::nullopt,
                     "{0}");
    total->Object().SetActive(sum > 0);
    total->SetKey("RecyclingBuilding.Offer", AmountText(Currency::Cash(sum)),
                  System<TimeService>().GetTimerString(time));
}

void RecyclingPanelController::ShowJob(const TimedEvent& job, LaboratoryJobs::State state) {
    const bool isOver = state == LaboratoryJobs::State::Over;
    foot->Show(state, false);
    if (isOver) {
        foot->ShowShares(std::nullopt, "{0}");
        foot->description->Object().SetActive(false);
        total->Object().SetActive(true);
        // The job's ItemID holds its cash, so the total stays what it was at the start.
        total->SetKey("RecyclingBuilding.Complete", AmountText(Currency::Cash(job.ItemID)));
    } else {
        ShowCash(job.ItemID, job.EndTime - Now());
        // Booked just while the job runs. The pass that finds it over takes the other branch, and
        // the chain ends there.
        CallLater("Refresh", 1, [this] { GenerateInformation(); });
    }
    for (size_t i = 0; i < tiles.size(); ++i) ShowTile(i, job, isOver);
}

void RecyclingPanelController::ShowTile(size_t place, const TimedEvent& job, bool isOver) {
    const DepartmentSlot& slot = *System<DepartmentSlots>().SlotsOf(BuildingType::RECYCLING).at(place);
    const int32_t copies = Recycling::CopiesIn(job, place);
    const Color color = Configuration::GetRarityColor(static_cast<CardRarity>(slot.filters.slotFilters.front().rarity));
    JobTile& tile = *tiles[place];
    // Emptiness comes before the job's state: a place that gave no copies stays empty even when
    // the job is over.
    tile.Show(slot, copies == 0 ? JobTile::View::Empty : isOver ? JobTile::View::Over : JobTile::View::Running);
    tile.runningText->SetText(Format("×{0} <sprite name=CARDCOUNT color=#{1}>", copies, color.ToHex()));
    tile.overText->SetText(AmountText(Currency::Cash(m_recycling.ComputeCash().at(place))));
    // The rarity gives the hue, and each graphic keeps the transparency it had.
    for (const auto& graphic : tile.toColorByRarity) graphic->color = color.WithAlpha(graphic->color.a);
}

void RecyclingPanelController::StartRecycling() { m_recycling.Start(); }

void RecyclingPanelController::Collect() {
    // The foot's button and those on the tiles all lead here, and income is shown just when
    // something was collected.
    if (m_recycling.Collect()) Object().GetAbove<BuildingUIController>()->ShowIncome();
}

void RecyclingPanelController::OpenFastTrackPopup() {
    if (const auto job = m_recycling.Job()) OpenJobFastTrack(*job, "RecyclingBuilding");
}

void RecyclingPanelController::OnDisabled() {
    CancelAllCalls();
    System<DepartmentSlots>().EmptyRecycler();
}

} // namespace torvane
