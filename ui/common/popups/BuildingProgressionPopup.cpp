/*
 * Fills the popup with news of a building's progress: name, pictures, gauge and percentage. The
 * enum name of the building is part of its text key and of both picture paths, so renaming a value
 * also needs new keys and pictures.
 */
#include "ui/common/popups/BuildingProgressionPopup.h"

#include "core/config/Configuration.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BuildingProgressionPopup)

void BuildingProgressionPopup::Show(const BuildingProgression& news) {
    const std::string type(EnumName(news.building));
    const std::string name = LocalizationHelpers::Localize("BuildingName." + type);
    Resources& resources = System<Resources>();
    title->SetText(name);
    mainText->SetKey("BuildingProgressionPopup.Description", name);
    mainImage->picture = resources.Load<Picture>("Pictures/BuildingHeaders/Header" + type);
    building->picture = resources.Load<Picture>("Inventory/Buildings/" + type);
    gauge->fillAmount = news.progress;
    gauge->color = gaugeText->color = Configuration::GetBuildingColors(news.building).front();
    // Cuts off and doesn't round: 0.456 shows as 45%, 0.999 as 99%.
    gaugeText->SetText(std::to_string(static_cast<int>(news.progress * 100)) + "%");
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

} // namespace torvane
