/*
 * Chooses pictures, name and colours for a racing event. Each function first looks for a special
 * look under the event's name and otherwise falls back to a default, which for pictures and panel
 * colour depends on whether the event is daily. The dates come from the time service alone.
 */
#include "events/looks/EventPictures.h"

#include "engine/scene/Resources.h"
#include "events/rules/EventLooks.h"
#include "player/time/TimeService.h"

namespace torvane {
namespace {

using RacingEvents::RacingEvent;

std::shared_ptr<const Picture> Load(const std::string& path) { return System<Resources>().Load<Picture>(path); }

// Null when the event has no look of its own, which callers take as the sign to use the defaults.
const SpecialEventAdditionnalInfos* FindLook(const RacingEvent& event) {
    return System<RacingEventSpecialSO>().Find(event.Name);
}

} // namespace

std::shared_ptr<const Picture> EventScenery(const RacingEvent& event) {
    if (const auto* look = FindLook(event)) return Load(look->BackgroundPopup);
    return Load(event.kind == RacingEvent::Kind::Daily ? "Pictures/Events/Daily" : "Pictures/Events/Endurance");
}

std::shared_ptr<const Picture> EventTilePicture(const RacingEvent& event) {
    if (const auto* look = FindLook(event)) return Load(look->Background);
    return Load(event.kind == RacingEvent::Kind::Daily ? "Pictures/Events/DailyTile" : "Pictures/Events/EnduranceTile");
}

void ShowEventName(const RacingEvent& event, Label& label) {
    constexpr const char* kSeriesColor = "#FF8A3A";
    const auto* look = FindLook(event);
    label.SetKey(look ? look->LocalizedKeyName : "EventName.Series");
    // A colour that can't be read leaves bottomColor empty, so the name is shown without a
    // gradient.
    label.style.bottomColor = Color::FromHex(look ? look->NameColor : kSeriesColor);
}

std::string EventDates(const RacingEvent& event) {
    return System<TimeService>().GetEventDates(event.StartDate, event.EndDate);
}

Color EventColor(const RacingEvent& event) {
    constexpr Color kEmber{0.48f, 0.14f, 0.03f};
    constexpr Color kTeal{0.06f, 0.35f, 0.36f};
    const auto* look = FindLook(event);
    // An unreadable colour gives ember here, even for a daily event.
    if (look) return Color::FromHex(look->PanelGradiantColor).value_or(kEmber);
    return event.kind == RacingEvent::Kind::Daily ? kTeal : kEmber;
}

} // namespace torvane
