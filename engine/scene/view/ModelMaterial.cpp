/*
 * Writes a colour and a picture into the view's own copy of one material, so other views of the
 * model keep theirs.
 */
#include "engine/scene/view/ModelMaterial.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ModelMaterial, "ModelView")

void ModelMaterial::OnCreated() {
    ModelView& view = *Object().Get<ModelView>();
    // With no name and no materials the search gives -1.
    const int index = material.empty() && !view.Materials().empty() ? 0 : view.FindMaterial(material);
    if (index < 0) {
        Log::Error(Object().Name() + " has no material " + material);
        return;
    }
    Material& own = view.OwnMaterial(index);
    if (color) own.SetColor("_Color", *color);
    if (!picture) return;
    // Paint has its picture by a name of its own.
    own.SetPicture("_MainTex", picture);
    own.SetPicture("_Diffuse", picture);
}

} // namespace torvane
