/*
 * Fills a row again while keeping the tiles that still fit. Call Begin, then Add for the offers in
 * order, then End. m_count is the next place; tiles beyond it are leftovers until End destroys
 * them.
 */
#include "shop/screens/TileRow.h"

#include "engine/scene/World.h"

namespace torvane {

void TileRow::Begin(SceneObject& parent) {
    m_parent = parent;
    m_count = 0;
}

SceneObject& TileRow::Add(const std::shared_ptr<const Template>& layout, std::string offer) {
    const size_t place = m_count++;
    if (place == m_tiles.size()) m_tiles.emplace_back();
    Tile& tile = m_tiles[place];
    // Matching goes by place: if A, B, C becomes B, C, both places get new tiles and End removes
    // the third.
    if (tile.layout != layout || !tile.object || tile.object->Name() != offer) {
        if (tile.object) DestroyNow(*tile.object);
        tile = {layout, Copy(*layout, m_parent.Get())};
        tile.object->SetSiblingIndex(static_cast<int>(place));
        tile.object->SetName(std::move(offer));
    }
    return *tile.object;
}

bool TileRow::End() {
    for (size_t i = m_count; i < m_tiles.size(); ++i) {
        if (m_tiles[i].object) DestroyNow(*m_tiles[i].object);
    }
    m_tiles.resize(m_count);
    return m_count > 0;
}

} // namespace torvane
