/*
 * Picks one answer for a building that can't be entered yet, in a fixed order: a running
 * construction, then a level that is already reached, then a message naming the level still to
 * come.
 */
#include "hq/screens/place/ClosedBuilding.h"

#include "core/events/EventService.h"
#include "engine/base/Texts.h"
#include "hq/rules/CreationService.h"
#include "hq/screens/BuildingLook.h"
#include "hq/screens/place/ConstructionFastTrack.h"
#include "player/progress/LevelMilestones.h"
#include "progression/rules/ProgressionRequests.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {

void TellWhatOpens(BuildingType building) {
    constexpr int kSeconds = 4;
    // Comes before the level, since a construction under way can be shortened whatever the level
    // says.
    if (const auto construction = System<CreationService>().FindConstruction(building))
        return OpenFastTrack(*construction);
    const std::optional<int32_t> level = System<LevelMilestones>().UnlockLevelOf(building);
    // A building that no level unlocks gets no answer at all.
    if (!level) return;
    // Whoever is there already only has to collect it.
    if (System<UserService>().User.Level >= *level) return EventService::Raise(OnTrackWanted{EResourcesType::XP});
    const std::string text =
        System<Texts>().Get("HqFacilitiesMessage.ComesAtLevel", BuildingLook::Name(building), *level);
    System<MainMenuController>().OpenTimedMessageBox(text, kSeconds, true);
}

} // namespace torvane
