/*
 * Builds the developers' page from DebugOptions and the lists of staff controls. OnCreated visits
 * the options by name, looks up each one's category and range in kPlaces and adds a switch or a
 * slider; fixed buttons and the StaffControl lists follow. Changes by hand are written straight
 * into the options through listeners, while OnFrame runs the refreshes that carry values the other
 * way. Listeners and refreshes hold references to options and controls, so both must outlive them.
 */
#include "devtools/DebugPage.h"

#include "core/time/GameClock.h"
#include "core/util/VisualStyleSwitcher.h"
#include "devtools/CardTestingUI.h"
#include "devtools/CollectionManager.h"
#include "devtools/DebugStore.h"
#include "devtools/HomeControls.h"
#include "devtools/RaceControls.h"
#include "devtools/SceneControls.h"
#include "devtools/ShopControls.h"
#include "engine/base/Culture.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace torvane {

COMPONENT(DebugPage)

using namespace VisualStyleSwitcher;

namespace {

// Where an option goes on the page. Switches use the category alone; the range counts for sliders
// and is 0 to 100 unless given, as for BonusHours.
struct Place {
    const char* option;
    const char* category;
    // Of a number.
    float least = 0;
    float most = 100;
};
// An option that OnCreated visits needs an entry here under exactly its member name. The rows
// follow the order of the visit, not of this table.
constexpr std::array kPlaces{
    Place{"EnableDegradation", "Tires"},
    Place{"EnableFixedDegradation", "Tires"},
    Place{"FixDegradation", "Tires", 1, 100},
    Place{"NoDetection", "Detection"},
    Place{"NoOffset", "Detection"},
    Place{"NoFuel", "FUEL"},
    Place{"FixDriverStats", "DRIVER STATS"},
    Place{"NoReliability", "RELIABILITY"},
    Place{"FirstCar", "Rewards Modifiers", 1, 16},
    Place{"SecondCar", "Rewards Modifiers", 1, 16},
    Place{"PlayerPosition", "Rewards Modifiers", 1, 8},
    Place{"PlayerWinsRace", "Rewards Modifiers"},
    Place{"DebugRewards", "Rewards Modifiers"},
    Place{"FirstCarPosition", "Car Positions Start race", 1, 16},
    Place{"SecondCarPosition", "Car Positions Start race", 1, 16},
    Place{"FixedPostion", "Car Positions Start race"},
    Place{"FixedLapNb", "Race Laps"},
    Place{"LapNb", "Race Laps", 1, 15},
    Place{"SkipTutorial", "SkipTutorial"},
    Place{"CurrentLevel", "Cheats"},
    Place{"BonusHours", "Cheats"},
    Place{"BonusDays", "Cheats"},
    Place{"SkipRaceForEvent", "Racing Events"},
    Place{"DeveloperMode", "Home"},
    Place{"IsCarPurchaseCheatEnabled", "Home"},
    Place{"IsEditorBuild", "Home"},
    Place{"AdRevenue", "Shop", 0, 100},
};

const Place& PlaceOf(const std::string& option) {
    const auto* found = FindIn(kPlaces, option, &Place::option);
    // Stops the page's creation at an option without an entry, instead of leaving it out
    // unnoticed.
    if (!found) throw std::logic_error("The developers' page has no place for " + option);
    return *found;
}

SceneObject& CopyOf(const char* layout, SceneObject& parent) {
    return Copy(*System<Resources>().Load<Template>(layout), &parent);
}

} // namespace

void DebugPage::Open() {
    if (World::Current().Find<DebugPage>()) return;
    Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/DebugPage"));
}

void DebugPage::Close() { Destroy(Object()); }

void DebugPage::OnFrame() {
    for (const auto& refresh : m_refreshes) refresh();
}

void DebugPage::OnCreated() {
    DebugOptions& options = DebugOptions::Current();
    // The type of the member picks the overload: bool& prefers the plain AddOption and becomes a
    // switch, other types take the template and become a slider.
    DebugOptions::VisitMembers(options, [this](const char* name, auto& value) { AddOption(name, value); });
    AddCheats(options);
    AddCircuits(options);
    AddWeathers(options);
    for (const StaffControl& control : GetRaceControls()) Add(control);
    for (const StaffControl& control : GetHomeControls()) Add(control);
    for (const StaffControl& control : GetSceneControls()) Add(control);
    for (const StaffControl& control : GetShopControls()) Add(control);
}

void DebugPage::AddCheats(DebugOptions& options) {
    for (unsigned day = 0; day < 7; ++day) {
        // std::chrono::weekday counts from Sunday as 0, so the names must be in that order too.
        AddButton("DayChangeCheat", Culture::Invariant().weekdayNames[day],
                  [day] { System<GameClock>().SetCurrentDayOfWeek(std::chrono::weekday(day)); });
    }
    for (int index = 0; index <= 4; ++index) {
        AddButton("CAR UI", "SwitchCarUI " + std::to_string(index),
                  [&options, index] { options.m_OnSwitchCarUI(index); });
    }
    AddButton("Cheats", "Cards and cash", [] { CardTestingUI::Open(); });
    AddButton("Cheats", "Products", [] { DebugStore::OpenPanel(); });
    AddButton("Cheats", "All cards in their looks", [] { CollectionManager::Open(); });
    // The sliders of both options follow in the next frame, through their refreshes.
    AddButton("Cheats", "ResetBonusTime", [&options] { options.BonusHours = options.BonusDays = 0; });
    AddButton("Quality Settings", "IncreaseQualitySettings", [&options] { options.m_OnQualitySettingChange(true); });
    AddButton("Quality Settings", "DecreaseQualitySettings", [&options] { options.m_OnQualitySettingChange(false); });
    AddButton("Quality Settings", "Toon", [] { SwitchVisualStyle(VisualStyle::Toon); });
    AddButton("Quality Settings", "HD", [] { SwitchVisualStyle(VisualStyle::HD); });
    AddButton("Speed Info", "SwitchSpeedInfoDisplay", [&options] { options.SwitchSpeedInfoDisplay(); });
}

void DebugPage::AddCircuits(DebugOptions& options) {
    AddButton("Circuits", "Practice", [&options] { options.onPractice(); });
    AddButton("Circuits", "AllRaces", [&options] { options.raceId = -1; });
    for (int id = 15; id <= 28; ++id) {
        AddButton("Circuits", "Circuit " + std::to_string(id), [&options, id] { options.raceId = id; });
    }
}

void DebugPage::AddWeathers(DebugOptions& options) {
    constexpr std::array kWeathers{"Reset", "Sunny", "LittleRain", "HeavyRain", "AfterRain"};
    for (size_t slot = 0; slot < options.weatherId.size(); ++slot) {
        for (int weather = 0; weather < static_cast<int>(kWeathers.size()); ++weather) {
            // The button's index less one is stored: Reset gives -1, Sunny 0 and HeavyRain, at
            // index 3, gives 2. The category counts slots from 1, so Weather2 writes weatherId[1].
            AddButton("Weather" + std::to_string(slot + 1), kWeathers[static_cast<size_t>(weather)],
                      [&options, slot, weather] { options.weatherId[slot] = weather - 1; });
        }
    }
}

void DebugPage::Add(const StaffControl& control) {
    if (!control.isOn) return AddButton(control.category, control.text, control.action);
    // The toggle's new value is dropped: the action has to flip the state itself, and the refresh
    // then shows what isOn reports.
    AddSwitch(control.category, control.text, control.isOn, [action = control.action](bool) { action(); });
}

SceneObject& DebugPage::Category(const std::string& name) {
    // A category's object bears its name, so later rows with the same category join it, even from
    // another list; a new one goes in at its first use, below its heading.
    if (SceneObject* known = rows->Object().Child(name)) return *known;
    SceneObject& heading = CopyOf("Prefabs/UI/Heading", rows->Object());
    heading.GetBelow<Label>(SceneObject::Including::Inactive)->SetText(name);
    SceneObject& category = CopyOf("Prefabs/Devtools/DebugCategory", rows->Object());
    category.SetName(name);
    return category;
}

SceneObject& DebugPage::AddRow(const char* layout, const std::string& category, const std::string& text) {
    SceneObject& row = CopyOf(layout, Category(category));
    // The page's tests find a control by this name.
    row.SetName(text);
    row.Child("Text")->Get<Label>()->SetText(text);
    return row;
}

void DebugPage::AddOption(const std::string& name, bool& value) {
    AddSwitch(PlaceOf(name).category, name, [&value] { return value; }, [&value](bool on) { value = on; });
}

void DebugPage::AddSwitch(const std::string& category, const std::string& text, std::function<bool()> isOn,
                          std::function<void(bool)> set) {
    const SceneObject& row = AddRow("Prefabs/Devtools/DebugSwitch", category, text);
    auto& toggle = *row.GetBelow<Toggle>(SceneObject::Including::Inactive);
    toggle.changed.Add(*this, std::move(set));
    m_refreshes.emplace_back([isOn = std::move(isOn), &toggle] {
        // Compares first and sets silently: if a refresh raised changed, a staff control's action
        // would run again and flip the state back.
        if (toggle.isOn != isOn()) toggle.SetSilently(isOn());
    });
}

// Serves the numeric options. The body can stand in this file since the lambda in OnCreated is
// what instantiates it.
template <class T>
void DebugPage::AddOption(const std::string& name, T& value) {
    const Place& place = PlaceOf(name);
    const SceneObject& row = AddRow("Prefabs/Devtools/DebugNumber", place.category, name);
    auto& slider = *row.GetBelow<Slider>(SceneObject::Including::Inactive);
    auto& label = *row.Child("Value")->Get<Label>();
    slider.hasWholeNumbers = true;
    slider.SetRange(place.least, place.most);
    // Added after SetRange, so a value that the range forces on the slider isn't written into the
    // option. The slider works in floats; 4 laps arrive as 4.0 and are cast back to the option's
    // type.
    slider.changed.Add(*this, [&value](float chosen) { value = static_cast<T>(chosen); });
    m_refreshes.emplace_back([&value, &slider, &label] {
        slider.SetSilently(static_cast<float>(value));
        // An option of 2.5 would read 2 here, as the cast drops the fraction.
        label.SetText(std::to_string(static_cast<int>(value)));
    });
}

void DebugPage::AddButton(const std::string& category, const std::string& text, std::function<void()> action) {
    AddRow("Prefabs/Devtools/DebugButton", category, text).Get<Button>()->AddListener(*this, std::move(action));
}

} // namespace torvane
