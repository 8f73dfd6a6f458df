#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/TeamInfo.h"

namespace torvane {

// A team in a duel: its flag and car, and where its cars are, which a tap on the team shows or hides.
class DuelRankingElement : public Component {
public:
    void OnCreated() override;

    // Once the race has its teams: `country` is a code, `livery` the id of its first car's.
    void SetLook(std::string_view country, int livery) const;
    void SetInfo(const TeamInfo& team) const;
    void ShowDetails(bool shouldShow) const { details->SetActive(shouldShow); }

    Ref<SceneObject> details;
    Ref<Label> carRanks;
    Ref<Image> flag;
    Ref<Image> car;
    MEMBERS(details, carRanks, flag, car)
};

} // namespace torvane
