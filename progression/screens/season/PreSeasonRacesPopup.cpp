/*
 * Shows how far the player has come through the races before a season, judged by nothing but his
 * count of ranked races. Races below that count are collected, the one that equals it can be
 * tapped, and later ones have to wait. A tap closes the popup and raises OnRaceButtonPressed, and
 * whoever listens takes it from there.
 */
#include "progression/screens/season/PreSeasonRacesPopup.h"

#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "core/scenes/FaderManager.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceRequests.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(PreSeasonRacesPopup)

void PreSeasonRacesPopup::Init() {
    constexpr float kFade = 0.5f;
    if (auto* fader = FindSystem<FaderManager>()) fader->FadeIn(kFade);
    const int driven = System<UserService>().Part<RaceMemory>().TotalRankedRaces;
    const int count = static_cast<int>(races.size());
    mainImage->picture = System<Resources>().Find<Picture>(System<Season>().headerPicture);
    // With one of three races driven this reads 2 of 3; with all three driven the minimum keeps it
    // at 3 of 3.
    mainText->SetKey("Generic.RaceOf", std::min(driven + 1, count), count);
    for (int i = 0; i < count; ++i) {
        using enum PreSeasonRaceButton::State;
        PreSeasonRaceButton& race = *races[static_cast<size_t>(i)];
        // With driven at 1, race 0 is collected, race 1 highlighted and race 2 available. Once
        // driven reaches count, no race is highlighted or can be tapped.
        race.SetData(i, i < driven ? Collected : i == driven ? Highlighted : Available);
        race.Tap().isInteractable = i == driven;
        race.Tap().SetListener(*this, [] {
            System<PopupController>().ClosePopup();
            EventService::Raise(OnRaceButtonPressed{});
        });
    }
}

} // namespace torvane
