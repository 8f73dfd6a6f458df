/*
 * Runs the show as three routines side by side: Perform keeps the order of events and waits for
 * the player, Travel moves the camera, and Congratulate brings in the manager with his text. Play
 * takes the stage, hides the home menu and raises the camera; End gives all of that back.
 * m_building serves as the flag for a running show, so it is set before the routines start and
 * cleared only in End.
 */
#include "hq/screens/place/NewBuildingShow.h"

#include "core/audio/SoundManager.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "hq/screens/place/BuildingVisit.h"
#include "player/buildings/BuildingHelper.h"
#include "ui/common/BackKey.h"
#include "ui/common/TextWriter.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {

COMPONENT(NewBuildingShow)

void NewBuildingShow::OnCreated() {
    // Must be read before HideCongratulations, which puts the manager back to this place.
    m_managerPlace = manager->position;
    HideCongratulations();
}

void NewBuildingShow::Play(BuildingType building) {
    const std::string_view parent = EnumName(BuildingHelper::GetParentBuilding(building));
    SceneObject* const camera = cameras->Child("Show_" + std::string(parent));
    // Without a camera named after the parent building, nothing starts and nothing has been
    // changed yet.
    if (IsPlaying() || !IsActive() || !camera) return;
    m_building = building;
    m_stage = System<HomeStage>().Take();
    if (auto* home = FindSystem<MainMenuController>()) home->ShowAll(false);
    m_camera.emplace(*camera->Get<VirtualCamera>());
    const Vector3 middle = camera->Get<DollyCamera>()->lookAt->WorldPose().position;
    // On the ground below the point that the camera looks at.
    fireworks->SetWorldPosition({middle.x, 0, middle.z});
    StartRoutine(Perform());
    StartRoutine(Travel(camera->Get<DollyCamera>()));
}

Routine NewBuildingShow::Perform() {
    constexpr float kFade = 0.5f;
    System<SoundManager>().PlaySound("Transition_01", 0.1f);
    co_await Seconds(1);
    System<SoundManager>().PlaySound("NewBuilding", 0.4f);
    fireworks->SetActive(true);
    managerCanvas->isInteractable = managerCanvas->blocksTouches = true;
    FadeTo(*managerCanvas, 1, kFade);
    StartRoutine(Congratulate());
    co_await Seconds(1);

    const auto isReleased = [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; };
    // Touches are looked at only from here on, two seconds in, so an earlier tap doesn't cut the
    // show short. The back key works like a tap.
    co_await Until(
        [&] { return std::ranges::any_of(World::Current().input.Touches(), isReleased) || System<BackKey>().Take(); });
    // Read before End, which sets m_building to EMPTY.
    const BuildingType building = BuildingHelper::GetParentBuilding(m_building);
    End();
    System<BuildingVisit>().EnterBuilding(building);
}

Routine NewBuildingShow::Travel(Ref<DollyCamera> camera) {
    constexpr float kTravel = 10;
    camera->pathPosition = 0;
    co_await Seconds(2);
    const auto travelTo = [&](float end) {
        return TweenTo<float>(
                   *camera, [camera] { return camera->pathPosition; },
                   [camera](float position) { camera->pathPosition = position; }, end, kTravel)
            .SetEase(Ease::InOutSine);
    };
    // Goes to and fro without an end of its own; StopAllRoutines in End stops it. The first sweep
    // starts after 2 + 1.2 = 3.2 seconds.
    while (true) {
        co_await Seconds(1.2);
        co_await travelTo(camera->track->Length());
        co_await Seconds(3);
        co_await travelTo(0);
    }
}

Routine NewBuildingShow::Congratulate() {
    constexpr float kArrival = 0.5f;
    constexpr float kOpening = 0.15f;
    constexpr float kPause = 0.03f;
    // Starts one width to the left of his place and slides back to it.
    manager->position.x -= manager->size.x;
    co_await MoveTo(*manager, m_managerPlace, kArrival).SetEase(Ease::OutCubic);

    const Texts& texts = System<Texts>();
    // Names the building itself, whereas the camera and the visit go by its parent.
    const std::string name = texts.Get("BuildingNameFull." + std::string(EnumName(m_building)));
    bubble->Object().SetActive(true);
    System<TextWriter>().WriteText(*this, texts.Get("Animation.NewBuildingManager", name), kOpening + kPause,
                                   *managerText);
    // Starts with no width, so that it opens sideways.
    bubble->Object().SetLocalScale({0, 1, 1});
    ScaleTo(bubble->Object(), {1, 1, 1}, kOpening);
}

void NewBuildingShow::HideCongratulations() {
    // The tweens go first, or a slide still under way would move the manager again after he was
    // put back.
    KillTweens(*manager);
    KillTweens(*managerCanvas);
    manager->position = m_managerPlace;
    bubble->Object().SetActive(false);
    managerCanvas->Show(false);
    fireworks->SetActive(false);
}

void NewBuildingShow::End() {
    // OnDisabled calls this without a show too; the home menu must not be touched then.
    if (!IsPlaying()) return;
    m_building = BuildingType::EMPTY;
    StopAllRoutines();
    HideCongratulations();
    m_camera.reset();
    m_stage.reset();
    if (auto* home = FindSystem<MainMenuController>()) home->ShowAll(true);
}

} // namespace torvane
