/*
 * Joins the parts with the one JSON document they share: Read fills them from it, and Write lays
 * their members over it, so members that no part knows survive the round trip.
 */
#include "player/record/PlayerDocument.h"

namespace torvane {

void PlayerDocument::Read(JsonValue document) {
    m_document = std::move(document);
    for (const auto& [_, part] : m_parts) part->Read(m_document);
}

const JsonValue& PlayerDocument::Write() {
    for (const auto& [_, part] : m_parts) {
        for (auto& [name, value] : part->Write().AsObject()) m_document.Set(name, std::move(value));
    }
    return m_document;
}

PlayerDocument::AnyPart& PlayerDocument::Add(std::type_index type, std::unique_ptr<AnyPart> part) {
    part->Read(m_document);
    for (const auto& [name, _] : part->Write().AsObject()) {
        // With two owners, the part that Write visits last would silently win.
        if (!m_owned.insert(name).second) throw std::logic_error("Two records of the player have a member " + name);
    }
    return *m_parts.emplace(type, std::move(part)).first->second;
}

} // namespace torvane
