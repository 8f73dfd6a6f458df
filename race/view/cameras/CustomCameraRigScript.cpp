/*
 * Reads the keypad during practice and enables one of two virtual cameras while it disables the
 * other.
 */
#include "race/view/cameras/CustomCameraRigScript.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/PlayerModel.h"

namespace torvane {

COMPONENT(CustomCameraRigScript)

void CustomCameraRigScript::OnFrame() {
    if (!System<PlayerModel>().IsPracticing()) return;
    const Input& input = World::Current().input;
    if (input.WentDown(Key::Pad1)) Choose(true);
    // Read last, so the second shot wins when both keys go down in one frame.
    if (input.WentDown(Key::Pad2)) Choose(false);
}

void CustomCameraRigScript::Choose(bool isFirst) {
    firstCam->SetEnabled(isFirst);
    secondCam->SetEnabled(!isFirst);
}

} // namespace torvane
