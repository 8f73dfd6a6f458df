#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "events/rules/EventRequests.h"
#include "events/screens/daily/DailyRaceButton2.h"

namespace torvane {

// "Today", over the home: the running event, the car to try, and the day's races. It is open while it is active.
class DailyRaceChoicePanel : public SceneSystem {
public:
    void Open();
    // Leads home.
    void Close();
    void OpenDocumentation();
    OPERATIONS(Close, OpenDocumentation)

    void OnCreated() override;
    void OnEnabled() override;

    // Behind it all. Subscribers have another one on Fridays.
    Ref<SceneObject> normalBg;
    Ref<SceneObject> vipBg;
    // One for each race.
    std::vector<Ref<SceneObject>> places;
    std::shared_ptr<const Template> raceButtonPrefab;
    Ref<Label> tokens;
    MEMBERS(normalBg, vipBg, places, raceButtonPrefab, tokens)

private:
    void HearWish(const OnTodayWanted&) { Open(); }
    void HearCurrency(const OnCurrencyChanged&) { ShowTokens(); }
    void HearClaim();
    void ShowTokens();
    // As they are in the list.
    void ShowRaces();
    // Those that have gone make room for others; the rest stay where they are.
    void ReplaceRaces();
    DailyRaceButton2& AddCard(size_t place, int32_t race);

    DailyRaces& m_races = System<DailyRaces>();
    std::vector<Ref<DailyRaceButton2>> m_cards;
};

} // namespace torvane
