#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/Template.h"
#include "social/screens/PlayerProfileFlag.h"

namespace torvane {

// All flags to choose from. They are made when it opens and go when it closes: their pictures are large.
class FlagChoice : public Component {
public:
    // With the player's choice.
    Signal<const std::string&> chosen;

    void OnEnabled() override;
    void OnDisabled() override;

    Ref<SceneObject> list;
    std::shared_ptr<const Template> tile;
    std::vector<std::string> countries;
    MEMBERS(list, tile, countries)
};

} // namespace torvane
