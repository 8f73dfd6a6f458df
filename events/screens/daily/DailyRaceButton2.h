#pragma once
#include "cards/screens/GiftTile.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Button.h"
#include "events/rules/DailyRaces.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// One of the day's races: what it is about, where it is held and what it brings. A tap enters it, or collects its prize
// after a win.
class DailyRaceButton2 : public Component {
public:
    void SetDailyRace(int32_t id);
    int32_t RaceId() const { return m_id; }
    // As far as it has come.
    void UpdateLayout();
    // Its race has gone: the card falls away, or turns up in the place of one that has.
    void Leave() { Object().Get<Animator>()->Play("Leaving"); }
    void Follow() { Object().Get<Animator>()->Play("Following"); }

    void OnCreated() override;

    Ref<Image> standardBackground;
    // By DailyRaceData::Kind.
    std::vector<Color> grounds;
    std::vector<Ref<SceneObject>> looks;
    Ref<Image> carPicture;
    Ref<Image> categoryPicture;
    // Of the member's race.
    std::vector<Ref<SceneObject>> vipLook;
    Ref<Label> raceTitle;
    Ref<Label> objective;
    Ref<TimerRefresher> timer;
    Ref<Label> fee;
    Ref<GiftTile> reward;
    // What is seen before it is won, then until its prize is collected, and from then on.
    std::vector<Ref<SceneObject>> waiting;
    std::vector<Ref<SceneObject>> rewarding;
    std::vector<Ref<SceneObject>> collected;
    MEMBERS(standardBackground, grounds, looks, carPicture, categoryPicture, vipLook, raceTitle, objective, timer, fee,
            reward, waiting, rewarding, collected)

private:
    void Press();
    void LaunchRace(const DailyRaceData& race) const;
    void ShowSubject(const DailyRaceData& race);
    void ShowCircuit(const DailyRaceData& race);

    DailyRaces& m_races = System<DailyRaces>();
    Ref<Button> m_button;
    int32_t m_id = -1;
};

} // namespace torvane
