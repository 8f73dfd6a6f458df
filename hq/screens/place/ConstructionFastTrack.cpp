#include "hq/screens/place/ConstructionFastTrack.h"

#include "core/kinds/BuildingType.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/scene/Resources.h"
#include "ui/common/popups/FastTrackingPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void OpenFastTrack(const TimedEvent& construction) {
    const std::string name(EnumName(static_cast<BuildingType>(construction.ItemID)));
    System<PopupController>().Open(
        FastTracking{.job = construction,
                     .title = System<Texts>().Get("BuildingNameFull." + name),
                     .picture = System<Resources>().Load<Picture>("Inventory/Buildings/" + name)});
}

} // namespace torvane
