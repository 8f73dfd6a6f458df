#include "hq/screens/building/CardGrid.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutSize.h"
#include "engine/ui/ScrollView.h"

namespace torvane {

COMPONENT(CardGrid, "LayoutSize")

void CardGrid::SetCards(ItemList shown) {
    m_cards = std::move(shown);
    for (Place& place : m_places) place.card = SIZE_MAX;
}

void CardGrid::Refresh() {
    for (Place& place : m_places) {
        if (place.card < m_cards.size()) place.tile->UpdateInformation(true);
    }
}

size_t CardGrid::Columns() const {
    const float width = Object().Get<Rectangle>()->ActualSize().x;
    return static_cast<size_t>(std::max(1.0f, std::floor((width + spacing) / (cell.x + spacing))));
}

std::pair<size_t, size_t> CardGrid::CardsInView() const {
    const auto* scroll = Object().GetAbove<ScrollView>();
    const Rect own = Object().Get<Rectangle>()->ScreenRect();
    const Rect view = scroll ? scroll->Object().Get<Rectangle>()->ScreenRect() : own;
    const float row = (cell.y + spacing) * Canvas::UnitScale();
    const float above = std::max(0.0f, own.High().y - view.High().y);
    const float below = std::max(0.0f, own.High().y - view.y);
    const auto first = static_cast<size_t>(above / row) * Columns();
    const auto end = static_cast<size_t>(std::ceil(below / row)) * Columns();
    return {std::min(first, m_cards.size()), std::min(end, m_cards.size())};
}

void CardGrid::OnLateFrame() {
    const size_t rows = (m_cards.size() + Columns() - 1) / Columns();
    Object().Get<LayoutSize>()->height = static_cast<float>(rows) * (cell.y + spacing);
    const auto [first, end] = CardsInView();
    for (size_t card = first; card < end; ++card) {
        if (std::ranges::find(m_places, card, &Place::card) == m_places.end()) {
            ShowCard(TakeFreePlace(first, end), card);
        }
    }
    for (const Place& place : m_places) {
        place.tile->Object().SetActive(place.card >= first && place.card < end);
        place.tile->Object().Get<Rectangle>()->position = {
            static_cast<float>(place.card % Columns()) * (cell.x + spacing),
            -static_cast<float>(place.card / Columns()) * (cell.y + spacing)};
    }
}

CardGrid::Place& CardGrid::TakeFreePlace(size_t first, size_t end) {
    const auto free =
        std::ranges::find_if(m_places, [=](const Place& place) { return place.card < first || place.card >= end; });
    if (free != m_places.end()) return *free;
    return m_places.emplace_back(Place{Copy(*tile, &Object()).Get<ItemController>()});
}

void CardGrid::ShowCard(Place& place, size_t card) {
    place.card = card;
    SceneObject& object = place.tile->Object();
    object.SetName(m_cards[card]->Name());
    object.SetLocalScale({tileScale, tileScale, 1});
    auto& rectangle = *object.Get<Rectangle>();
    rectangle.anchors = {{0, 1}, {0, 1}};
    rectangle.pivot = Vector2{0, 1};
    place.tile->SetItem(m_cards[card], true);
}

} // namespace torvane
