/*
 * Fills a card from a circuit and its weather: title, texts, weather icons and rows of level
 * steps. Several references are tested before use, so that cards with fewer parts can share this
 * code. Show keeps the laps and the kind of race, from which SetTitleToType brings the title back
 * after the qualifying toggle has replaced it.
 */
#include "race/entry/screens/CircuitCard.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "race/entry/screens/EntryPictures.h"
#include "race/model/RaceTicket.h"
#include "race/view/WeatherIcon.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CircuitCard)

namespace {

template <class T>
void SetKey(const Ref<Label>& label, std::string key, const T& value) {
    if (label) label->SetKey(std::move(key), value);
}

// 4899 metres are LOW, 4900 to 5199 MED, and 5200 or more HIGH. ShowLevel compares with these same
// words, so both have to change together.
std::string_view LevelOfLength(int metres) { return metres < 4900 ? "LOW" : metres < 5200 ? "MED" : "HIGH"; }

} // namespace

void CircuitCard::OnCreated() {
    if (!isQualifying) return;
    isQualifying->changed.Add(*this, [this](bool isOn) { isOn ? SetTitleToQualifying() : SetTitleToType(); });
}

void CircuitCard::SetTitleToType() {
    SetKey(lapCount, m_isSprint ? "RaceStart.SprintRace" : "RaceStart.EnduranceRace", m_laps);
}

void CircuitCard::Show(const CircuitVO& circuit, const RaceWeather& weather) {
    const CircuitDetailVO& detail = circuit.Detail;
    Object().Get<CircuitPlate>()->Show(circuit);
    ShowWeather(weather.weatherSequence, circuit.IsByNight());
    if (summary) {
        const std::string kilometres =
            LocalizationHelpers::GetNumberFormated(static_cast<float>(detail.Lenght) / 1000, "0.0");
        summary->SetKey("RaceStart.Summary", circuit.LapNb, kilometres, detail.Temperature);
    }
    if (category) {
        const int selected = System<RaceTicket>().category;
        category->SetText(LocalizationHelpers::GetGRCategoryText(selected));
        rankedCategory->picture = CategoryBadge(selected);
    }
    // Both are set before SetTitleToType below reads them, and are kept for the toggle, which may
    // ask for the title much later.
    m_laps = circuit.LapNb;
    m_isSprint = circuit.IsSprint();
    if (kind) kind->SetKey(m_isSprint ? "RaceStart.SprintShort" : "RaceStart.EnduranceShort");
    if (isQualifying) isQualifying->SetSilently(false);
    SetTitleToType();
    SetKey(airTemp, "RaceStart.Temperature", detail.Temperature);
    SetKey(trackTemp, "RaceStart.Temperature", detail.TrackTemp);
    ShowLevel(tireStress, detail.TireStress);
    ShowLevel(length, LevelOfLength(detail.Lenght));
    ShowLevel(avgLapSpeed, detail.AvgLapSpeed);
}

void CircuitCard::ShowWeather(const std::vector<Weather>& sequence, bool isNight) {
    for (size_t i = 0; i < weathers.size(); ++i) {
        const bool isKnown = i < sequence.size();
        weathers[i]->Object().SetActive(isKnown);
        // Arrow i - 1 leads to icon i, so the two come and go together; the first icon has no
        // arrow before it.
        if (i > 0 && i <= arrows.size()) arrows[i - 1]->SetActive(isKnown);
        if (!isKnown) continue;
        weathers[i]->icon = WeatherIcon(sequence[i], isNight);
        weathers[i]->color = sequence[i] == Weather::Sunny ? sunColor : skyColor;
    }
    // With two icons and three entries, the icons show the first two and this mark stands for the
    // third.
    if (unknownEnd) unknownEnd->SetActive(sequence.size() > weathers.size());
}

void CircuitCard::ShowLevel(const std::vector<Ref<Image>>& steps, std::string_view level) const {
    // Every word but HIGH and MED, also an empty one, lights a single step. MED on three steps
    // gives lit, lit, unlit.
    const size_t count = level == "HIGH" ? 3 : level == "MED" ? 2 : 1;
    for (size_t i = 0; i < steps.size(); ++i) steps[i]->color = i < count ? litColor : unlitColor;
}

} // namespace torvane
