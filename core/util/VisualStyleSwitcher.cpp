/*
 * Goes through the models in the world and shows or hides each whose tag names a style.
 */
#include "core/util/VisualStyleSwitcher.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/view/ModelView.h"

namespace torvane::VisualStyleSwitcher {

void SwitchVisualStyle(VisualStyle style) {
    int count = 0;
    // Inactive ones too, or the models that an earlier switch had hidden could never come back.
    for (const ModelView* view : World::Current().FindAll<ModelView>(SceneObject::Including::Inactive)) {
        const std::optional<VisualStyle> own = EnumFromName<VisualStyle>(view->Object().Tag());
        if (!own) continue;
        view->Object().SetActive(own == style);
        ++count;
    }
    Log::Information(Format("You have changed {0} prefabs to {1} style", count / 2, EnumName(style)));
}

} // namespace torvane::VisualStyleSwitcher
