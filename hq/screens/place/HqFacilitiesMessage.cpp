/*
 * Fills the bubble from one message, taking name and face from its crew item and the side's colour
 * from the first of its building's, then makes it visible.
 */
#include "hq/screens/place/HqFacilitiesMessage.h"

#include "core/config/Configuration.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(HqFacilitiesMessage, "Button")

void HqFacilitiesMessage::Show(const Message& message) {
    crewMessageText->SetText(message.messageText);
    crewName->SetText(message.crewItem->DisplayName());
    crewFace->picture = CardPicture(message.crewItem->Id());
    side->color = Configuration::GetBuildingColors(message.building).front();
    Object().SetActive(true);
}

} // namespace torvane
