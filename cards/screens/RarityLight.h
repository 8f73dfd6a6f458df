#pragma once
#include "cards/items/Item.h"
#include "engine/scene/effects/ParticleEmitter.h"
#include "engine/scene/view/Light.h"
#include "engine/ui/Image.h"

namespace torvane {

// Tells in its colour what a new card is worth: first a lamp alone, then rays, a halo and sparks behind its face.
class RarityLight : public Component {
public:
    void Announce(const Item& card);
    void Burst(const Item& card);
    void Hide();

    void OnStarted() override;

    Ref<Light> lamp;
    // Holds rays and halo.
    Ref<SceneObject> behind;
    Ref<Image> rays;
    Ref<Image> halo;
    Ref<ParticleEmitter> sparks;
    MEMBERS(lamp, behind, rays, halo, sparks)
};

} // namespace torvane
