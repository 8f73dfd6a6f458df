#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Image.h"

namespace torvane {

// The picture of a card on its material. Things and people break out of the frame. A car is a drawing that turns into
// the car as its blueprints come.
class CardFace : public Component {
public:
    void Show(const Item& card);
    // Gets its picture ready, so that it is there when the card turns.
    static void Prepare(const Item& card);
    // As much of a car as its blueprints make, of so many that it needs. Nothing changes for other cards.
    void ShowBuilt(const Item& card, float blueprints, int32_t threshold);

    Ref<Image> edge;
    Ref<Image> face;
    Ref<Image> glow;
    // Holds the picture and the shadow that it throws.
    Ref<SceneObject> frame;
    Ref<Image> picture;
    Ref<Image> shadow;
    // A small card shows the whole car in place of these.
    Ref<SceneObject> car;
    Ref<Image> drawing;
    Ref<Image> paint;
    // One for each step of rarity.
    std::vector<Ref<SceneObject>> ranks;
    // What takes the card's colour.
    std::vector<Ref<Graphic>> tinted;
    MEMBERS(edge, face, glow, frame, picture, shadow, car, drawing, paint, ranks, tinted)

private:
    // None for people who can't be cut out.
    static std::shared_ptr<const Picture> PictureOf(const Item& card);
    void ShowMaterial(const Item& card);
    void ShowPicture(const Item& card);
    void ShowCar(const Item& card);
};

} // namespace torvane
