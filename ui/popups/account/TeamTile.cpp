#include "ui/popups/account/TeamTile.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(TeamTile)

void TeamTile::ShowLoading() {
    details->SetActive(false);
    loadingSign->SetActive(true);
}

void TeamTile::SetAccountDetails(const std::string& name, int32_t level, const std::string& country) {
    details->SetActive(true);
    loadingSign->SetActive(false);
    playerName->SetText(name);
    playerLevel->SetKey("LevelProgression.Level", level);
    flag->picture = FlagPicture(country);
}

} // namespace torvane
