#include "race/hud/slots/TirePanel.h"

#include "core/audio/SoundManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/TireLook.h"
#include "race/model/WeatherForecast.h"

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

// A tap that begins and ends beside it means something else.
void TirePanel::OnFrame() {
    const auto& touches = World::Current().input.Touches();
    // The tutorial waits for the choice.
    if (touches.empty() || !System<PlayerStatus>().IsMainTutorialDone()) return;
    const Touch& touch = touches[0];
    const bool isOutside = !Object().Get<Rectangle>()->Contains(touch.position);
    if (touch.phase == Touch::Phase::Began) m_clickedOutside = isOutside;
    if (touch.phase != Touch::Phase::Ended || !m_clickedOutside || !isOutside) return;
    System<SoundManager>().PlaySoundCancel();
    Close();
}

} // namespace torvane
