/*
 * Shows the laboratory in three states: a plan made from the present team, a job at work, and
 * finds that wait. GenerateInformation reads job and plan together, decides which parts are
 * visible, and then lets ShowJob or ShowPlan write the words. The same labels serve several
 * states, so visibility and text have to change in the same pass. The recycler is refreshed along
 * with it, and the timer's callback leads back to the start.
 */
#include "hq/screens/building/ResearchPanelController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "hq/screens/building/JobFastTrack.h"
#include "player/time/TimeService.h"

namespace torvane {

COMPONENT(ResearchPanelController, "Rectangle")

namespace {

// One part stands for each field.
std::shared_ptr<const Picture> PictureOf(Subcategory field) {
    // Any field other than chassis and engine gets the rear wing, so a new one needs its own case
    // here.
    const char* part = field == Subcategory::RESEARCHER_CHASSIS  ? "SUSPENSION"
                       : field == Subcategory::RESEARCHER_ENGINE ? "ENGINE_BLOCK"
                                                                 : "REAR_WING";
    return System<Resources>().Load<Picture>(std::string("Pictures/Parts/") + part);
}

} // namespace

void ResearchPanelController::OnCreated() {
    foot->start->SetListener(*this, [this] { LaunchResearch(); });
    foot->hurry->SetListener(*this, [this] { OpenFastTrackPopup(); });
    foot->collect->SetListener(*this, [this] { Collect(); });
    for (const auto& tile : tiles) tile->collect->SetListener(*this, [this] { Collect(); });
}

void ResearchPanelController::GenerateInformation() {
    GenericPanelController::GenerateInformation();
    recycling->GenerateInformation();
    const std::optional<TimedEvent> job = m_research.Job();
    const LaboratoryJobs::State state = LaboratoryJobs::StateOf(job);
    const bool isOver = state == LaboratoryJobs::State::Over;
    const Research::Plan plan = m_research.GetPlan();
    foot->Show(state, !plan.rarity.empty());
    // While rewards are being claimed the button rests; Collect checks the same again, because the
    // tiles' buttons aren't switched off here.
    foot->collect->isInteractable = !System<RewardClaims>().IsClaiming();
    // A job carries the rarity it was started with, so changes in the team don't alter its bar.
    // Before a start the plan's rarity is shown.
    const std::vector<int32_t>& rarity = job ? job->ResearchRarity : plan.rarity;
    foot->ShowShares(isOver || (!job && rarity.empty()) ? std::nullopt : std::optional(Research::SharesOf(rarity)),
                     LocalizationHelpers::Localize("Generic.Percent"));
    foot->description->SetKey(isOver ? "ResearchBuilding.FindsWait" : "ResearchBuilding.Description");
    work->SetActive(job.has_value());
    found->SetActive(isOver);
    time->Object().SetActive(state == LaboratoryJobs::State::Running);
    // This label holds the plan's duration before a start and the count of finds afterwards.
    // During a job the timer is shown and this one is hidden, though ShowJob still writes to it.
    number->Object().SetActive(state != LaboratoryJobs::State::Running && (isOver || !plan.rarity.empty()));
    kind->Object().SetActive(job || !plan.rarity.empty());
    job ? ShowJob(*job, state) : ShowPlan(plan);
}

void ResearchPanelController::ShowPlan(const Research::Plan& plan) {
    kind->SetKey("ResearchBuilding.Takes");
    number->SetText(System<TimeService>().GetTimerString(plan.duration));
}

void ResearchPanelController::ShowJob(const TimedEvent& job, LaboratoryJobs::State state) {
    const bool isOver = state == LaboratoryJobs::State::Over;
    const DepartmentSlots::Slots places = System<DepartmentSlots>().SlotsOf(BuildingType::RESEARCH_TEAM);
    const auto fields = m_research.FieldsOf(job);
    const auto isAtWork = [](Subcategory field) { return field != Subcategory::DEFAULT; };
    // Tile, slot and field share one index, so there must be at least as many slots and fields as
    // tiles. DEFAULT marks a place where nobody works on this job.
    for (size_t i = 0; i < tiles.size(); ++i) {
        tiles[i]->Show(*places[i], !isAtWork(fields[i]) ? JobTile::View::Empty
                                   : isOver             ? JobTile::View::Over
                                                        : JobTile::View::Running);
        if (!isAtWork(fields[i])) continue;
        tiles[i]->runningPicture->picture = tiles[i]->overPicture->picture = PictureOf(fields[i]);
        tiles[i]->runningText->SetKey("ResearchBuilding." + std::string(EnumName(fields[i])));
    }
    // The laboratory has room for one part, so the first field at work stands for the whole team.
    // With no field at work the former picture stays.
    if (const auto* first = FindWhere(fields, isAtWork)) shape->picture = part->picture = PictureOf(*first);
    shape->Object().SetActive(!isOver);
    // The part is faint while it takes shape and solid once found.
    part->color.a = isOver ? 1 : 0.44f;
    kind->SetKey(isOver ? "ResearchBuilding.Found" : "ResearchBuilding.Expected");
    if (!isOver) {
        // The callback goes through GenerateInformation, since the end changes more than this
        // label: the tiles, the foot and the light around the part have to turn as well.
        time->Callback = [this] { GenerateInformation(); };
        time->SetEndDate(job.EndTime);
    }
    // Fields of chassis, DEFAULT and engine give 2.
    number->SetText(std::to_string(std::ranges::count_if(fields, isAtWork)));
}

void ResearchPanelController::LaunchResearch() { m_research.Start(); }

void ResearchPanelController::Collect() {
    if (!System<RewardClaims>().IsClaiming()) Forget(m_research.Collect());
}

void ResearchPanelController::OpenFastTrackPopup() {
    if (const auto job = m_research.Job()) OpenJobFastTrack(*job, "ResearchBuilding");
}

} // namespace torvane
