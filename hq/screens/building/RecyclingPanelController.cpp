#include "hq/screens/building/RecyclingPanelController.h"

#include "core/config/Configuration.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/CreationService.h"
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
    const auto stands = System<UserService>().GetBuildingLevel(BuildingType::RECYCLING) > 0 &&
                        !System<CreationService>().FindConstruction(BuildingType::RECYCLING);
    foot->Object().SetActive(stands);
    if (!stands) return;
    const std::optional<TimedEvent> job = m_recycling.Job();
    const LaboratoryJobs::State state = LaboratoryJobs::StateOf(job);
    const Recycling::Amounts cash = m_recycling.ComputeCash();
    const int32_t sum = std::accumulate(cash.begin(), cash.end(), 0);
    foot->Show(state, sum > 0);
    const bool isPlanned = state == LaboratoryJobs::State::None && sum > 0;
    // Two places take common cards.
    foot->ShowShares(isPlanned ? std::optional<SharesBar::Shares>({cash[0] + cash[1], cash[2], cash[3]}) : std::nullopt,
                     "{0}");
    foot->description->Object().SetActive(!job && !isPlanned);
    total->Object().SetActive(isPlanned || state == LaboratoryJobs::State::Over);
    const std::string cashText = AmountText(Currency::Cash(job ? job->ItemID : sum));
    isPlanned
        ? total->SetKey("RecyclingBuilding.Offer", cashText, System<TimeService>().GetTimerString(Recycling::kTime))
        : total->SetText(cashText);
    time->Object().SetActive(state == LaboratoryJobs::State::Running);
    if (state == LaboratoryJobs::State::Running) {
        time->Callback = [this] { GenerateInformation(); };
        time->SetEndDate(job->EndTime);
    }
    if (job) ShowTiles(*job, state);
}

void RecyclingPanelController::ShowTiles(const TimedEvent& job, LaboratoryJobs::State state) {
    const DepartmentSlots::Slots places = System<DepartmentSlots>().SlotsOf(BuildingType::RECYCLING);
    const Recycling::Amounts cash = m_recycling.ComputeCash();
    for (size_t i = 0; i < tiles.size(); ++i) {
        const int32_t copies = i < job.ResearchRarity.size() ? job.ResearchRarity[i] : 0;
        const Color color =
            Configuration::GetRarityColor(static_cast<CardRarity>(places[i]->filters.slotFilters.front().rarity));
        const JobTile& tile = *tiles[i];
        tiles[i]->Show(*places[i], copies == 0                            ? JobTile::View::Empty
                                   : state == LaboratoryJobs::State::Over ? JobTile::View::Over
                                                                          : JobTile::View::Running);
        tile.runningText->SetText(Format("×{0} <sprite name=CARDCOUNT color=#{1}>", copies, color.ToHex()));
        tile.overText->SetText(AmountText(Currency::Cash(cash[i])));
        for (const auto& graphic : tile.toColorByRarity) {
            const float alpha = graphic->color.a;
            graphic->color = color;
            graphic->color.a = alpha;
        }
    }
}

void RecyclingPanelController::StartRecycling() { m_recycling.Start(); }

void RecyclingPanelController::Collect() { m_recycling.Collect(); }

void RecyclingPanelController::OpenFastTrackPopup() {
    if (const auto job = m_recycling.Job()) OpenJobFastTrack(*job, "RecyclingBuilding");
}

void RecyclingPanelController::OnDisabled() { System<DepartmentSlots>().EmptyRecycler(); }

} // namespace torvane
