#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "race/model/TeamInfo.h"

namespace torvane {

// Where a team's cars are. A tap on the team shows or hides it.
class DuelRankingElement : public Component {
public:
    void OnCreated() override;

    void SetInfo(const TeamInfo& team) const;
    void ShowDetails(bool shouldShow) const { details->SetActive(shouldShow); }

    Ref<SceneObject> details;
    Ref<Label> carRanks;
    MEMBERS(details, carRanks)
};

} // namespace torvane
