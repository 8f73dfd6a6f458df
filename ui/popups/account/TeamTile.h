#pragma once
#include "engine/base/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// One of the teams that the player may choose from.
class TeamTile : public Component {
public:
    // Until its details have come.
    void ShowLoading();
    void SetAccountDetails(const std::string& name, int32_t level, const std::string& country,
                           std::optional<DateTime> lastPlayed);

    Ref<SceneObject> details;
    Ref<SceneObject> loadingSign;
    Ref<Label> playerName;
    Ref<Label> playerLevel;
    Ref<Image> flag;
    Ref<Label> date;
    Ref<Button> selectAccount;
    MEMBERS(details, loadingSign, playerName, playerLevel, flag, date, selectAccount)

private:
    void ShowDate(std::chrono::sys_days day);
};

} // namespace torvane
