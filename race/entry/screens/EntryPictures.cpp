/*
 * Chooses the faces shown for the player and his rival. The player's depends on his subscription
 * alone. The rival's comes from the tutorial's list while the tutorial step is an index into it,
 * otherwise from the general pictures.
 */
#include "race/entry/screens/EntryPictures.h"

#include "core/config/Configuration.h"
#include "core/content/TutoPicturesDatabase.h"
#include "engine/scene/Resources.h"
#include "player/record/UserService.h"
#include "race/model/PlayerModel.h"

namespace torvane {

std::shared_ptr<const Picture> PlayerFace() {
    return System<Configuration>().GetPlayerPicture(System<UserService>().User.IsVipSubscriptionActive());
}

std::shared_ptr<const Picture> RivalFace(bool isVip) {
    // -1 outside of the tutorial.
    const auto tutorialRace = static_cast<size_t>(System<PlayerModel>().TutoStep);
    Resources& resources = System<Resources>();
    const auto& faces = resources.Load<TutoPicturesDatabase>("Data/TutorialRivals")->tutoPictures;
    // As a size_t, -1 becomes the largest value, so this one comparison catches both no tutorial
    // and a step past the end of the list.
    if (tutorialRace >= faces.size()) return System<Configuration>().GetPlayerPicture(isVip);
    return resources.Load<Picture>(faces[tutorialRace].playerImage);
}

} // namespace torvane
