/*
 * Gives a booster pack its look and plays the sounds and movements that go with its clips.
 * IsTextureReady should be asked until it says yes before SwapTexture is called, or the new look
 * may come too late.
 */
#include "cards/screens/CardsPack.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "engine/scene/view/Preparation.h"

namespace torvane {

COMPONENT(CardsPack)

namespace {

constexpr const char* kLooks = "Prefabs/3DModels/Cards/Looks/";

} // namespace

bool CardsPack::IsTextureReady(const std::string& name) {
    // A name without a picture counts as ready at once, since there is nothing to wait for;
    // SwapTexture then leaves the parts as they are.
    return !System<Resources>().Find<Picture>(kLooks + name) || System<Preparation>().IsPaintReady(kLooks + name);
}

void CardsPack::SwapTexture(const std::string& name) {
    const auto look = System<Resources>().Find<Picture>(kLooks + name);
    if (!look) return;
    for (const Ref<ModelView>& part : parts) {
        // A part without this material has no place for the look and is passed over.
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
