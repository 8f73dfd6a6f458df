#pragma once
#include "backend/client/content/SeasonsContent.h"
#include "engine/scene/Task.h"
#include "player/progress/PassLadder.h"
#include "player/record/UserService.h"
#include "player/time/SeasonMemory.h"

namespace torvane {

// One of the two rewards that a step of the race pass brings.
struct RacePassStep {
    // With the season's number, since the record keeps what has been collected: "season7_Step0_Free".
    std::string id;
    // From 0.
    int32_t stepNumber = 0;
    // The others need an active pass.
    bool isFree = true;
    RacePassRewardData reward;
    bool isClaimed = false;
};

// The season's race pass, and how far the player has come on it. Without a known season it has no steps.
class RacePass {
public:
    Task<> Load(int32_t season);

    const std::vector<RacePassStep>& FreeSteps() const { return m_freeSteps; }
    const std::vector<RacePassStep>& PaidSteps() const { return m_paidSteps; }
    const RacePassStep* Find(const std::string& id) const;
    // None where a lane leaves the step out.
    const RacePassStep* Find(int32_t stepNumber, bool isFree) const;
    const PassLadder& Ladder() const { return m_ladder; }
    // That of the season which was summed up last.
    const PassLadder& LastLadder() const { return m_lastLadder; }

    int32_t CurrentStep() const { return m_ladder.StepAt(m_player.Part<SeasonMemory>().TotalRacePoints); }
    // Reached, open to him and not collected yet.
    bool IsWaiting(const RacePassStep& step) const;
    bool IsCollectable() const;
    // To whoever doesn't have it, while a season is running: without one there is nothing to win on it.
    bool IsOnOffer() const;

    // From races, events and skipped steps. Together with what else they bring.
    void AddRacePoints(int32_t count);
    // Records that a step's reward is the player's. What it brings is for the caller to give.
    void Claim(const std::string& id);
    // The pass was paid for, by itself or by a subscription: for the month that the calendar shows, in which a second
    // call changes nothing.
    void Activate();

private:
    // Without those whose reward this version doesn't know.
    std::vector<RacePassStep> MakeSteps(int32_t season, const std::vector<RacePassRewardData>& rewards,
                                        bool isFree) const;
    void OfferLiveries(bool isOffered) const;

    UserService& m_player = System<UserService>();
    std::vector<RacePassStep> m_freeSteps;
    std::vector<RacePassStep> m_paidSteps;
    PassLadder m_ladder;
    PassLadder m_lastLadder;
};

} // namespace torvane
