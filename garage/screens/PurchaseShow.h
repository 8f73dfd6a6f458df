#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/motion/Timeline.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "garage/screens/CarStatsUpdater.h"
#include "player/PlayerEvents.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// Brings a car home that has just become the player's: the picture goes dark, and comes back to the new car on the main
// spot. A tap ends it early. It stands beside what the home's views switch on and off, so that it always comes to its
// end, and with it the stage becomes free and the tutorial goes on.
class PurchaseShow : public SceneSystem {
public:
    // `delay`: before the dark, in which nothing can be pressed either.
    static void Start(const std::shared_ptr<Item>& car, float delay = 0);
    // One that was promised becomes his, and is seen in the workshop before it comes home.
    static void StartForPromised(int32_t carId);
    static bool IsRunning();

    void Skip();
    void LaunchSound();
    // The whole car is seen.
    void PlayFanfare();

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

    Ref<Timeline> playableDirector;
    // Catches all touches while the show runs.
    Ref<SceneObject> touches;
    Ref<Image> fadeOut;
    // Camera, lamps and texts of the show.
    std::vector<Ref<SceneObject>> stage;
    Ref<CarStatsUpdater> carStats;
    // Shown when a tap ends it.
    Ref<SceneObject> more;
    // After so many cars the player is asked what he thinks of the game.
    std::vector<int32_t> nmbCarsObtainedRateUsPopUp;
    MEMBERS(playableDirector, touches, fadeOut, stage, carStats, more, nmbCarsObtainedRateUsPopUp)
    OPERATIONS(Skip, LaunchSound, PlayFanfare)

private:
    Routine Play(float delay);
    void ShowStage(bool show);
    void StopAnimationBuyCar();
    void HearArrival(const OnPlayerArrived&) { GoOnWithTutorial(); }
    void GoOnWithTutorial() const;

    std::shared_ptr<Item> m_car;
    StageHold m_stage;
};

} // namespace torvane
