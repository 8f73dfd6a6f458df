/*
 * Builds the race pass of a season from backend content and keeps track of the player's way
 * through it. Load turns the reward lists into a free and a paid lane; from then on SeasonMemory's
 * points, the claimed ids in CareerMemory and the user's right to the pass decide what IsWaiting
 * answers. AddRacePoints, Claim and Activate change that state, request a save and then raise
 * OnRacePassChanged, so listeners find the new values. Before the first Load both lanes are empty.
 */
#include "player/progress/RacePass.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/ContentDocuments.h"
#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/LimitedSum.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "player/PlayerEvents.h"
#include "player/money/CarLiveries.h"
#include "player/money/MoneyMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/time/SeasonMemory.h"

namespace torvane {
namespace {

// The length counts the paid rewards as the content lists them, including those that MakeSteps
// drops, so the ladder can be longer than the paid lane.
PassLadder LadderOf(const SeasonsContent* season, int32_t pointsToStep) {
    PassLadder ladder{.pointsToStep = pointsToStep};
    if (season) ladder.length = static_cast<int32_t>(season->PaidRacePassSteps.size());
    return ladder;
}

} // namespace

Task<> RacePass::Load(int32_t season) {
    const auto seasons =
        co_await System<BackendContentService>().GetContents<SeasonsContent>(SeasonsContent::kContentType);
    const SeasonsContent* running = SeasonsContent::Find(seasons, season);
    const SeasonInfoStruct& last = m_player.Part<SeasonMemory>().PrevSeasonInfo;
    m_lastLadder = LadderOf(SeasonsContent::Find(seasons, last.SeasonId), last.PointsToStep);
    if (running && running->PointsToStep == 0) Log::Error("No pointsToStep.");
    m_ladder = LadderOf(running, running ? running->StepLength() : PassLadder().pointsToStep);
    // The old lanes must still be there for this: it withdraws their liveries before they are
    // replaced. One that the new season has too is offered again below.
    OfferLiveries(false);
    m_freeSteps = running ? MakeSteps(season, running->FreeRacePassSteps, true) : std::vector<RacePassStep>();
    m_paidSteps = running ? MakeSteps(season, running->PaidRacePassSteps, false) : std::vector<RacePassStep>();
    OfferLiveries(true);
    if (m_freeSteps.size() == m_paidSteps.size()) co_return;
    Log::Error(Format("The race pass has {0} steps for those who bought it, and {1} for all others", m_paidSteps.size(),
                      m_freeSteps.size()));
}

std::vector<RacePassStep> RacePass::MakeSteps(int32_t season, const std::vector<RacePassRewardData>& rewards,
                                              bool isFree) const {
    const std::vector<std::string>& claimed = m_player.Part<CareerMemory>().ReachedMilestones;
    std::vector<RacePassStep> steps;
    // The number counts rewards, not kept steps. If the third of four is of an unknown kind, the
    // steps are 0, 1 and 3, so a step number is no index into the lane.
    for (int32_t number = 0; number < std::ssize(rewards); ++number) {
        const RacePassRewardData& reward = rewards[static_cast<size_t>(number)];
        std::string id = Format("season{0}_Step{1}_{2}", season, number, isFree ? "Free" : "Paid");
        if (EnumName(reward.type).empty()) {
            Log::Error(Format("Nobody knows the kind {0} of the reward {1}", static_cast<int>(reward.type), id));
            continue;
        }
        // Must come before the push, which moves the id away.
        const bool isClaimed = Contains(claimed, id);
        steps.push_back({std::move(id), number, isFree, reward, isClaimed});
    }
    return steps;
}

// The garage tells where a livery can be had.
void RacePass::OfferLiveries(bool isOffered) const {
    for (const auto* steps : {&m_freeSteps, &m_paidSteps}) {
        for (const RacePassStep& step : *steps) {
            const auto livery = step.reward.type == RacePassReward::LIVERY ? ParseNumber(step.reward.ID) : std::nullopt;
            if (!livery) continue;
            System<CarLiveries>().SetAvailableCarLivery(
                *livery, isOffered ? CarLiveryUnlockStatus::AVAILABLE_RACEPASS : CarLiveryUnlockStatus::UNAVAILABLE);
        }
    }
}

// The pointer leads into a lane, so the next Load makes it invalid.
const RacePassStep* RacePass::Find(const std::string& id) const {
    for (const auto* steps : {&m_freeSteps, &m_paidSteps}) {
        const auto found = std::ranges::find(*steps, id, &RacePassStep::id);
        if (found != steps->end()) return &*found;
    }
    return nullptr;
}

const RacePassStep* RacePass::Find(int32_t stepNumber, bool isFree) const {
    const std::vector<RacePassStep>& steps = isFree ? m_freeSteps : m_paidSteps;
    return FindIn(steps, stepNumber, &RacePassStep::stepNumber);
}

bool RacePass::IsWaiting(const RacePassStep& step) const {
    const bool isOpen = step.isFree || m_player.User.IsRacePassActive();
    // The step just reached counts too: with 0 points the current step is 0, and the first free
    // reward can be collected at once.
    return isOpen && !step.isClaimed && step.stepNumber <= CurrentStep();
}

bool RacePass::IsCollectable() const {
    const auto isWaiting = [this](const RacePassStep& step) { return IsWaiting(step); };
    return std::ranges::any_of(m_freeSteps, isWaiting) || std::ranges::any_of(m_paidSteps, isWaiting);
}

bool RacePass::IsOnOffer() const { return !m_player.User.IsRacePassActive() && Now() < System<Season>().endDate; }

void RacePass::AddRacePoints(int32_t count) {
    SeasonMemory& memory = m_player.Part<SeasonMemory>();
    if (count <= 0) return;
    // Taken before the points are added, for the event tells the steps gained. At 200 points a
    // step, 300 more on top of 150 make 450, which leads from step 0 to step 2.
    const int32_t before = CurrentStep();
    memory.TotalRacePoints = LimitedSum(memory.TotalRacePoints, count);
    m_player.RequestSaveUser();
    EventService::Raise(OnRacePointsAdded{count, CurrentStep() - before});
    EventService::Raise(OnRacePassChanged{});
}

void RacePass::Claim(const std::string& id) {
    for (auto* steps : {&m_freeSteps, &m_paidSteps}) {
        const auto found = std::ranges::find(*steps, id, &RacePassStep::id);
        if (found == steps->end() || found->isClaimed) continue;
        found->isClaimed = true;
        // MakeSteps reads this list, so the claim is still known after the next Load.
        m_player.Part<CareerMemory>().ReachedMilestones.push_back(id);
    }
    m_player.RequestSaveUser();
    EventService::Raise(OnRacePassChanged{});
}

void RacePass::Activate() {
    SeasonMemory& memory = m_player.Part<SeasonMemory>();
    User& user = m_player.User;
    const int32_t season = SeasonOf(Now());
    // Both are asked, since the flag may still be set from an earlier month. Returning here also
    // keeps the free capacity reset from being given twice in a month.
    if (user.hasPurchasedRacePass && memory.LastRacepassPurchaseSeason == season) return;
    user.hasPurchasedRacePass = m_player.Part<MoneyMemory>().HasFreeCapacityReset = true;
    memory.LastRacepassPurchaseSeason = season;
    m_player.RequestSaveUser();
    EventService::Raise(OnRacePassChanged{});
}

} // namespace torvane
