/*
 * Fills a team's name, picture, flag and league points, with a gold border for subscribers.
 */
#include "race/entry/screens/TeamBlock.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(TeamBlock)

void TeamBlock::Show(const std::string& name, std::string_view country, int leaguePoints, bool isVip,
                     std::shared_ptr<const Picture> picture) {
    teamName->SetText(name);
    goldBorder->SetActive(isVip);
    // Only set, not taken back: a block used again for a player without a subscription would keep
    // this colour.
    if (isVip) teamName->style.bottomColor = vipColor;
    face->picture = std::move(picture);
    flag->picture = FlagPicture(country);
    points->SetText(LocalizationHelpers::GetNumberFormated(int64_t{leaguePoints}) + " <sprite name=CUPS>");
}

} // namespace torvane
