/*
 * Lets the player's cars drive practice runs again and again. RunSimulation keeps the sliders'
 * values, hides the settings and raises the event for the run; HearFinished writes the times and
 * brings the settings back after the last car. While a control is held, HearStep shows the last
 * run's values in place of the present ones. Drivers, setups and tyre sliders belong together by
 * their slot.
 */
#include "race/hud/qualifying/PracticeSetup.h"

#include "core/scenes/ChangeScene.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/TimeTexts.h"
#include "race/model/TireLook.h"

namespace torvane {

COMPONENT(PracticeSetup)

void PracticeSetup::OnCreated() {
    System<EventService>().AddListener(*this, &PracticeSetup::HearBegin);
    System<EventService>().AddListener(*this, &PracticeSetup::HearFinished);
    System<EventService>().AddListener(*this, &PracticeSetup::HearStep);
    for (size_t slot = 0; slot < drivers.size(); ++slot) {
        // Rounded, as a plain cast would turn 1.9 into 1.
        tireSetups[slot]->changed.Add(
            *this, [this, slot](float value) { drivers[slot]->Choose(static_cast<TireType>(std::lround(value))); });
    }
}

// The tyres themselves can be tapped too.
void PracticeSetup::OnFrame() {
    if (!settings->IsActive() || m_isLookingBack) return;
    const Race& race = System<RaceModel>().race;
    for (size_t slot = 0; slot < drivers.size(); ++slot) {
        const int car = race.playerCars[slot];
        setups[slot]->SetActive(car != -1);
        // Set silently, or the slider would answer by choosing the tyre again. While looking back
        // this is skipped, as it would cover the last run's value.
        if (car != -1) tireSetups[slot]->SetSilently(static_cast<float>(race.tires[car].Type));
    }
}

void PracticeSetup::HearBegin(const OnFreePracticeStateBegin&) {
    if (!System<PlayerModel>().IsPracticing()) return;
    settings->SetActive(true);
    for (const auto& driver : drivers) driver->Show(true);
}

void PracticeSetup::HearStep(const OnStepChanged& event) {
    if (!settings->IsActive() || m_lastRun.empty()) return;
    // Only read when not yet looking back, or the old run's values would be kept as the present
    // ones.
    if (!m_isLookingBack) m_now = ReadSliders();
    // Any step but -1 counts as held. This comes before ShowOnSliders, which locks the sliders by
    // it.
    m_isLookingBack = event.step != -1;
    ShowOnSliders(m_isLookingBack ? m_lastRun : m_now);
}

std::vector<float> PracticeSetup::ReadSliders() const {
    std::vector<float> values;
    for (const auto& slider : sliders) values.push_back(slider->value);
    return values;
}

void PracticeSetup::ShowOnSliders(const std::vector<float>& values) {
    for (size_t i = 0; i < sliders.size(); ++i) {
        sliders[i]->SetSilently(values[i]);
        sliders[i]->isInteractable = !m_isLookingBack;
    }
}

void PracticeSetup::RunSimulation() {
    m_lastRun = ReadSliders();
    lastRun->SetActive(true);
    // Set before the event is raised, because each finished car counts it down.
    m_carsOnTrack = System<RaceModel>().race.CarCount;
    settings->SetActive(false);
    EventService::Raise(OnPracticeRun{});
}

void PracticeSetup::BackToHQ() { System<ChangeScene>().GoHome(true); }

void PracticeSetup::HearFinished(const OnFreePracticeFinished& event) {
    if (!System<PlayerModel>().IsPracticing()) return;
    const RaceModel& model = System<RaceModel>();
    const int car = event.indexCar;
    Label& times = *results.at(static_cast<size_t>(model.race.DriverSlot(car)));
    // Added to the text, so earlier runs stay above.
    times.SetText(times.text + TireLook::Of(model.race.tires[car].Type).letter + "  " +
                  LapTimeText(model.ShownTime(model.race.progress[car].lapTimes[0])) + "\n");
    settings->SetActive(--m_carsOnTrack <= 0);
}

} // namespace torvane
