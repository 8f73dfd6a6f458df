/*
 * Offers new tyres for one driver and closes on a tap beside the panel or on the back key. Open
 * fills the choices for the slot's car; from then on OnFrame looks for a reason to close, once the
 * main tutorial is done.
 */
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
        // Relies on the order of TireType: Intermediate and what follows it are for rain.
        const bool isForRain = choice->tireLetter >= TireType::Intermediate;
        choice->Object().SetActive(!isForRain || HasRainTires());
        choice->Show(slot, LapsOfNewTire(race, car, choice->tireLetter));
    }
    // Forgets a touch begun earlier, so that the end of the tap that opened the panel can't close
    // it.
    m_isTouched = false;
    Object().SetActive(true);
}

void TirePanel::OnFrame() {
    // The tutorial waits for the choice.
    if (!System<PlayerStatus>().IsMainTutorialDone()) return;
    const bool isLeft = System<BackKey>().Take();
    if (isLeft) System<SoundManager>().PlaySoundCancel();
    if (WasTappedBeside() || isLeft) Close();
}

bool TirePanel::WasTappedBeside() {
    const auto& touches = World::Current().input.Touches();
    if (touches.empty()) return false;
    const Touch& touch = touches[0];
    const bool isOutside = !Object().Get<Rectangle>()->Contains(touch.position);
    if (touch.phase == Touch::Phase::Began) {
        m_isTouched = true;
        m_clickedOutside = isOutside;
    }
    // An end counts only if its beginning was seen here, and the exchange uses that beginning up.
    if (touch.phase != Touch::Phase::Ended || !std::exchange(m_isTouched, false)) return false;
    System<SoundManager>().PlaySoundCancel();
    return m_clickedOutside && isOutside;
}

} // namespace torvane
