/*
 * Builds one tile per country each time the component is enabled and clears the list when it is
 * disabled, while a tapped tile sends its country out through a signal.
 */
#include "social/screens/FlagChoice.h"

#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(FlagChoice)

void FlagChoice::OnEnabled() {
    const std::string& current = System<UserService>().User.selectedFlag;
    for (const std::string& country : countries) {
        SceneObject& object = Copy(*tile, list.Get());
        object.SetName(country);
        // Letter case is ignored, so "de" still marks the tile of "DE".
        object.Get<PlayerProfileFlag>()->Show(country, EqualsIgnoringCase(country, current));
        object.Get<Button>()->AddListener(*this, [this, country] { chosen(country); });
    }
}

void FlagChoice::OnDisabled() { DestroyChildren(*list); }

} // namespace torvane
