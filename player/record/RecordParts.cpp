/*
 * Puts the members of the loaded parts into the player's document: a name already there gets the
 * new value in its place, a new one is appended.
 */
#include "player/record/RecordParts.h"

namespace torvane {

void RecordParts::Write(JsonValue::Object& document) const {
    for (const auto& [_, part] : m_parts) {
        const JsonValue members = part->ToDocument();
        for (const auto& member : members.AsObject()) {
            const auto known = std::ranges::find(document, member.first, &JsonValue::Object::value_type::first);
            known == document.end() ? document.push_back(member) : void(known->second = member.second);
        }
    }
}

} // namespace torvane
