/*
 * Lets the player pick the first tyre of one of his cars. Show fills in the driver and begins with
 * Soft; a tap on a button goes through Choose to the model, and ShowChoice then redraws the
 * buttons from what the race holds. The choice is kept in the race alone, so ShowChoice has to
 * follow a change of it.
 */
#include "race/hud/qualifying/QualifTireSelect.h"

#include "core/audio/SoundManager.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "race/hud/TireLaps.h"
#include "race/model/TireLook.h"
#include "race/model/WeatherForecast.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(TireSelectButton, "Rectangle")
COMPONENT(QualifTireSelect, "Rectangle")

namespace {

const char* GripKey(TireType type) {
    switch (type) {
        case TireType::Soft: return "RacingUI.HighGrip";
        case TireType::Medium: return "RacingUI.LowGrip";
        case TireType::Intermediate: return "RacingUI.LightRain";
        default: return "RacingUI.HeavyRain";
    }
}

} // namespace

std::optional<TireType> TireForRain(Weather weather) {
    switch (weather) {
        case Weather::HeavyRain: return TireType::Wet;
        case Weather::LittleRain: return TireType::Intermediate;
        default: return std::nullopt;
    }
}

void TireSelectButton::Show(float lapCount, bool isOn, bool isForWeather) {
    const TireLook look = TireLook::Of(type);
    ring->color = look.color;
    letter->color = isOn ? chosenTextColor : look.color;
    letter->SetText(look.letter);
    tireName->SetKey("TireType." + std::string(EnumName(type)));
    grip->SetKey(GripKey(type));
    grip->color = isForWeather ? weatherColor : gripColor;
    ShowLaps(lapCount, *laps, *unit);
    chosen->color = look.color.WithAlpha(0.45f);
    chosen->rightColor = look.color.WithAlpha(0.2f);
    chosen->Object().SetActive(isOn);
    chosenEdge->SetActive(isOn);
}

void QualifTireSelect::OnCreated() {
    for (const auto& button : buttons) {
        // `type` is copied into the callback, since `button` is gone when the tap comes.
        button->Object().Get<Button>()->AddListener(*this, [this, type = button->type] { Choose(type); });
    }
}

void QualifTireSelect::Show(bool hasRainTires) {
    const int car = Car();
    // A slot without a car holds -1 and hides the whole block.
    Object().SetActive(car != -1);
    if (car == -1) return;
    const DriverVO& driver = m_model.race.drivers[car];
    // Cars are numbered in grid order from 0, so car 4 stands fifth.
    driverGridPos->SetText(std::to_string(car + 1));
    driverShortName->SetText(driver.ShortName);
    driverName->SetText(driver.Name);
    driverImage->picture = PersonPicture(driver.Id);
    for (const auto& button : buttons) {
        // Relies on the order of TireType, where the rain tyres begin at Intermediate.
        button->Object().SetActive(hasRainTires || button->type < TireType::Intermediate);
    }
    m_model.ChooseFirstTire(car, TireType::Soft);
    ShowChoice();
}

void QualifTireSelect::Choose(TireType type) {
    if (Car() == -1) return;
    // A tap on the tyre he already has leaves the race alone and only sounds.
    if (m_model.race.tires[Car()].Type == type) return System<SoundManager>().PlaySound("Card_Select", 0.3f);
    m_model.ChooseFirstTire(Car(), type);
    ShowChoice();
    System<SoundManager>().PlaySound("Select_Tyre", 0.1f);
}

void QualifTireSelect::ShowChoice() {
    const Race& race = m_model.race;
    const auto forRain = KnowsWeather() ? TireForRain(race.weather.weatherSequence.at(0)) : std::nullopt;
    for (const auto& button : buttons) {
        // `forRain` is empty in dry weather or when KnowsWeather is false, and an empty optional
        // equals no type, so no button gets the weather colour.
        button->Show(LapsOfNewTire(race, Car(), button->type), race.tires[Car()].Type == button->type,
                     forRain == button->type);
    }
}

TireSelectButton& QualifTireSelect::ButtonFor(TireType type) const {
    return **std::ranges::find(buttons, type, [](const auto& button) { return button->type; });
}

} // namespace torvane
