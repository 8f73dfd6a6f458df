/*
 * Dresses a card's face for one item: the material's picture and colours first, then either the
 * car drawing or the picture in its frame, and last the marks of rarity. A layout without a car
 * object shows a car the way it shows things and people. Showing a car sets its drawing and its
 * paint, but how much of the paint is seen is left to ShowBuilt, which has to be called
 * separately.
 */
#include "cards/screens/CardFace.h"

#include "cards/screens/CardLook.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Preparation.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CardFace, "Rectangle")

void CardFace::Show(const Item& card) {
    const bool isCar = card.ItemType() == InventoryItem::CAR;
    // Has to come before ShowPicture, which may replace the face picture that is set here.
    ShowMaterial(card);
    if (car) car->SetActive(isCar);
    if (isCar && car) {
        frame->SetActive(false);
        ShowCar(card);
    } else {
        ShowPicture(card);
    }
    // A joker has none: it stands for blueprints of any rarity.
    const size_t rank = card.ItemType() == InventoryItem::JOKER ? 0 : static_cast<size_t>(card.Rarity()) + 1;
    // A rarity with the number 2 gives rank 3, so the objects 0 to 2 light up. The rest are
    // switched off, since the face may have shown a rarer card before.
    for (size_t i = 0; i < ranks.size(); ++i) ranks[i]->SetActive(i < rank);
}

void CardFace::ShowMaterial(const Item& card) {
    const CardLook& look = CardLook::Of(card);
    const Theme& theme = System<Theme>();
    face->picture = System<Resources>().Load<Picture>("Pictures/Cards/Faces/" + look.face);
    edge->color = theme.GetColor(look.edge);
    edge->bottomColor = theme.GetColor(look.edgeBottom);
    if (glow) glow->color = theme.GetColor(look.glow);
    for (const Ref<Graphic>& graphic : tinted) graphic->color = theme.GetColor(look.color);
}

void CardFace::Prepare(const Item& card) {
    const auto cutOut = PictureOf(card);
    // The same fallback as in ShowPicture, so that what is made ready is what will be shown.
    const auto shown = cutOut ? cutOut : CardPicture(card.Id());
    System<Preparation>().IsPictureReady(shown->Path());
}

std::shared_ptr<const Picture> CardFace::PictureOf(const Item& card) {
    if (card.ItemType() == InventoryItem::CAR) {
        return CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, card.Id());
    }
    return card.IsHuman() ? CutOutPicture(card.Id()) : CardPicture(card.Id());
}

// Who has been photographed only with his surroundings fills the card with them.
void CardFace::ShowPicture(const Item& card) {
    const auto cutOut = PictureOf(card);
    // Set each time: a face that showed a car before has its frame switched off.
    frame->SetActive(cutOut != nullptr);
    if (!cutOut) {
        face->picture = CardPicture(card.Id());
        return;
    }
    for (const Ref<Image>& image : {picture, shadow}) {
        if (!image) continue;
        image->picture = cutOut;
        auto& size = image->Object().Get<Rectangle>()->size;
        // The width stays and the height follows the picture: 200 wide with a picture of 400 by
        // 600 gives 300. A width of 0 is left alone, as the height would become 0 too.
        if (size.x > 0) size.y = size.x * cutOut->Size().y / cutOut->Size().x;
    }
}

void CardFace::ShowCar(const Item& card) {
    auto& resources = System<Resources>();
    // Find may come back empty for a car without a drawing; the default one is shown then.
    drawing->picture = resources.Find<Picture>("Pictures/Cards/Drawings/ThreeQuarter/" + card.Name());
    if (!drawing->picture) {
        drawing->picture = resources.Load<Picture>("Pictures/Cards/Drawings/ThreeQuarter/Default");
    }
    paint->picture = PictureOf(card);
}

void CardFace::ShowBuilt(const Item& card, float blueprints, int32_t threshold) {
    if (!paint || card.ItemType() != InventoryItem::CAR) return;
    // With 15 blueprints of 60 a quarter is painted, with 80 of 60 the whole car. A threshold of 0
    // counts as 1, which avoids dividing by zero.
    const float gathered = std::clamp(blueprints / static_cast<float>(std::max(1, threshold)), 0.0f, 1.0f);
    const float share = card.IsMaxLevel() ? 1 : gathered;
    paint->Object().SetActive(share > 0);
    paint->fillAmount = share;
}

} // namespace torvane
