#include "cards/screens/CardsPack.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"

namespace torvane {

COMPONENT(CardsPack)

void CardsPack::SwapTexture(const std::string& name) {
    const auto look = System<Resources>().Find<Picture>("Prefabs/3DModels/Cards/Looks/" + name);
    if (!look) return;
    for (const Ref<ModelView>& part : parts) {
        if (const int foil = part->FindMaterial("Standard Foil"); foil >= 0)
            part->OwnMaterial(foil).SetPicture("_MainTex", look);
    }
}

void CardsPack::Land() {
    PunchPosition(*ground, {0, -0.06f, 0}, 0.35f, 3);
    System<SoundManager>().PlaySound("Card_Equip", 0.3f);
}

void CardsPack::StartOpenAnimation() {
    packAnim->SetTrigger("StartOpeningBooster");
    System<SoundManager>().PlaySound("Tear_Booster", 0.2f);
}

} // namespace torvane
