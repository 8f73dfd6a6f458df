#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A car's line in the order of the race.
struct Standing {
    int place = 0;
    std::string team;
    // The country's two letters.
    std::string flag;
    bool isPlayers = false;
    bool operator==(const Standing&) const = default;
};

class StandingsRow : public BaseListElement<Standing> {
public:
    void UpdateElement() override;

    Ref<Label> place;
    Ref<Label> team;
    Ref<Image> flag;
    // Shown behind the player's own cars.
    Ref<SceneObject> own;
    MEMBERS(place, team, flag, own)
};

class StandingsList : public BaseList<Standing> {
public:
    // Draws the lines that have changed.
    void Show(const std::vector<Standing>& standings);
};

} // namespace torvane
