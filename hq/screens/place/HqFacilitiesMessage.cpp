#include "hq/screens/place/HqFacilitiesMessage.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(HqFacilitiesMessage, "Button")

namespace {

std::string_view ColorName(BuildingType building) {
    switch (building) {
        case BuildingType::DRIVER: return "buildingDrivers";
        case BuildingType::RACING_CREW: return "buildingRacingCrew";
        case BuildingType::MARKETING: return "buildingMarketing";
        case BuildingType::RESEARCH: return "buildingResearch";
        default: return "buildingFactory";
    }
}

} // namespace

void HqFacilitiesMessage::Show(const Message& message) {
    crewMessageText->SetText(message.messageText);
    crewName->SetText(message.crewItem->DisplayName());
    crewFace->picture = CardPicture(message.crewItem->Id());
    const bool isAboutBuilding = message.building != BuildingType::EMPTY;
    side->color = System<Theme>().GetColor(
        ColorName(isAboutBuilding ? BuildingHelper::GetParentBuilding(message.building) : BuildingType::EMPTY));
    Object().SetActive(true);
}

} // namespace torvane
