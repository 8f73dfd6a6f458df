#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/TeamInfo.h"

namespace torvane {

// A team in a duel: its flag and car, and its name, or after a tap the places of its cars.
class DuelRankingElement : public Component {
public:
    void OnCreated() override;

    // Once the race has its teams: `country` is a code, `livery` the id of its first car's.
    void SetLook(std::string_view country, int livery) const;
    void SetInfo(const TeamInfo& team) const;
    void ShowDetails(bool shouldShow) const;

    Ref<Label> teamName;
    Ref<Label> carRanks;
    Ref<Image> flag;
    Ref<Image> car;
    MEMBERS(teamName, carRanks, flag, car)
};

} // namespace torvane
