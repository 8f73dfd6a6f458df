/*
 * Subscribes to the developers' switch and moves the shared quality level by one for each event.
 */
#include "core/util/QualitySettingsController.h"

#include "core/config/DebugOptions.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/ViewSettings.h"

namespace torvane {

COMPONENT(QualitySettingsController)

void QualitySettingsController::OnCreated() {
    DebugOptions::Current().m_OnQualitySettingChange.Add(*this, [this](bool value) { HandleQSChange(value); });
}

void QualitySettingsController::HandleQSChange(bool value) {
    int& quality = System<ViewSettings>().quality;
    // Clamped at both ends: at level 0 a step down gives -1, which becomes 0 again.
    quality = std::clamp(quality + (value ? 1 : -1), 0, ViewSettings::kQualityLevels - 1);
}

} // namespace torvane
