/*
 * Lights up a new card in the colour of its rarity, in two steps that the caller times. Announce
 * only tints the lamp; Burst plays the sound and starts the rays, halo and sparks together. Hide
 * switches off what Burst switched on, but leaves the lamp's colour as it is.
 */
#include "cards/screens/RarityLight.h"

#include "cards/screens/CardLook.h"
#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(RarityLight)

void RarityLight::OnStarted() {
    constexpr float kTurnOfRays = 50;
    // Linear, so that one turn runs into the next without slowing down: 360 degrees in 50 seconds
    // are 7.2 degrees a second.
    RotateBy(rays->Object(), {0, 0, 360}, kTurnOfRays).SetEase(Ease::Linear).SetLoops(-1);
}

void RarityLight::Hide() {
    behind->SetActive(false);
    sparks->Object().SetActive(false);
}

void RarityLight::Announce(const Item& card) { lamp->color = CardLook::ColorOf(card); }

void RarityLight::Burst(const Item& card) {
    struct Look {
        const char* sound;
        float volume;
        int sparks;
        float size;
        // Of the light behind the card.
        float opacity;
    };
    static constexpr std::array<Look, 4> kByRarity{{{"Rarity_Common", 0.15f, 20, 0.1f, 0.4f},
                                                    {"Rarity_Rare", 0.2f, 30, 0.13f, 0.7f},
                                                    {"Rarity_Epic", 0.1f, 40, 0.16f, 0.9f},
                                                    {"Rarity_Epic", 0.15f, 60, 0.2f, 1}}};
    static constexpr Look kBlueprint{"Rarity_Blueprint", 0.4f, 40, 0.16f, 0.9f};
    const bool isBlueprint = card.ItemSubCategory() == Subcategory::BLUE_PRINT;
    // Anything above the last row uses that row: a rarity of 5 would read index 3.
    const Look& rarity = kByRarity[std::min<size_t>(3, static_cast<size_t>(card.Rarity()))];
    // A blueprint's own look wins over its rarity: with rarity 3 it still gets 40 sparks, not 60.
    // The colour continues to come from the card.
    const Look& look = isBlueprint ? kBlueprint : rarity;
    const Color color = CardLook::ColorOf(card);
    System<SoundManager>().PlaySound(look.sound, look.volume);
    // A car's blueprint also tells how rare the car is.
    if (card.ItemType() == InventoryItem::CAR) System<SoundManager>().PlaySound(rarity.sound, rarity.volume);

    behind->SetActive(true);
    // Scale and opacity start afresh each time, as the light still holds the end values of the
    // card before.
    behind->SetLocalScale({0.6f, 0.6f, 1});
    ScaleTo(*behind, {1, 1, 1}, 0.35f).SetEase(Ease::OutBack);
    for (const Ref<Image>& image : {rays, halo}) {
        image->color = color;
        image->color.a = 0;
        FadeTo(*image, look.opacity, 0.2f);
    }
    // Both are set alike, so that the limit leaves room for the whole burst.
    sparks->burst = sparks->maxParticles = look.sparks;
    sparks->startSize = {look.size * 0.5f, look.size};
    sparks->startColor = color;
    // Has to be active before it plays, since Hide switches the object off.
    sparks->Object().SetActive(true);
    sparks->Play();
}

} // namespace torvane
