#include "race/hud/slots/TirePanel.h"

#include "core/audio/SoundManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/TireLook.h"
#include "race/model/WeatherForecast.h"
#include "ui/common/BackKey.h"

namespace torvane {

COMPONENT(TirePanel, "Rectangle")

bool HasRainTires() { return System<PlayerStatus>().IsMainTutorialDone() && KnowsWeather(); }

void TirePanel::Open(const Race& race, int slot) {
    const int car = race.playerCars.at(static_cast<size_t>(slot));
    title->SetKey("RacingUI.NewTyres", race.drivers[car].ShortName);
    for (const auto& choice : choices) {
        const bool isForRain = choice->tireLetter >= TireType::Intermediate;
        choice->Object().SetActive(!isForRain || HasRainTires());
        choice->Show(slot, LapsOfNewTire(race, car, choice->tireLetter));
    }
    m_clickedOutside = false;
    Object().SetActive(true);
}

void TirePanel::OnFrame() {
    // The tutorial waits for the choice.
    if (!System<PlayerStatus>().IsMainTutorialDone()) return;
    if (!WasTappedBeside() && !System<BackKey>().Take()) return;
    System<SoundManager>().PlaySoundCancel();
    Close();
}

// A tap that only begins or ends there means something else.
bool TirePanel::WasTappedBeside() {
    const auto& touches = World::Current().input.Touches();
    if (touches.empty()) return false;
    const Touch& touch = touches[0];
    const bool isOutside = !Object().Get<Rectangle>()->Contains(touch.position);
    if (touch.phase == Touch::Phase::Began) m_clickedOutside = isOutside;
    return touch.phase == Touch::Phase::Ended && m_clickedOutside && isOutside;
}

} // namespace torvane
