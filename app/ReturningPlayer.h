#pragma once
#include "app/DeviceFixture.h"
#include "app/WithoutShop.h"
#include "app/preview/NewPlayer.h"
#include "core/scenes/ChangeScene.h"
#include "engine/platform/Settings.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

// A player past the lessons whom the backend knows, at home in the whole program. It can end at any moment and begin
// anew.
class ReturningPlayer : public DeviceTest, protected ScriptedPlayer {
protected:
    // Otherwise what he has reached is celebrated another time.
    bool celebrates = false;

    ReturningPlayer() {
        for (const char* seen : {"IntroShown", "WelcomePopupShown", "HasSeenTradeInfo"})
            System<Settings>().SetInt(seen, 1);
        NewPlayer().SkipLessons();
        AwaitHome();
        System<UserService>().SetTutorialStep(TutorialState::DONE_MARKETING);
    }

    void AwaitHome() {
        World& world = World::Current();
        WaitUntil([&] { return world.scenes.IsLoaded("MainView_Extend") && !System<ChangeScene>().IsLoading(); },
                  "the home", 30);
        System<PopupScheduler>().areOffersSilent = true;
        if (!celebrates) world.FindObject("Celebrations")->SetActive(false);
        // He doesn't stray to the day's races and gifts.
        if (SceneObject* banners = world.FindObject("EventBanners")) banners->SetActive(false);
        world.AdvanceFor(1);
        // After the second and the third race the curtain tells a story, until he has read it.
        if (Obstacle("Return").empty()) Press("Return");
        world.AdvanceFor(2);
    }
    // Nothing is saved on the way out, unless he leaves properly. He may stay away for some time.
    void BeginAnew(bool isProper = false, std::chrono::hours away = {}) {
        const DateTime next = World::Current().clock.UtcNow() + away;
        if (isProper) program->Close();
        Start(next);
        AwaitHome();
    }
    // The program has gone on meanwhile, as phones let it, and restarts by itself.
    void ComeBack(std::chrono::hours away = {}) {
        World& world = World::Current();
        world.SetFocus(false);
        world.clock.SetUtcNow(world.clock.UtcNow() + away + std::chrono::minutes{3});
        world.SetFocus(true);
        WaitUntil([] { return System<ChangeScene>().IsLoading(); }, "the restart");
        AwaitHome();
    }
};

} // namespace torvane
