#pragma once
#include "engine/scene/LayoutValue.h"

namespace torvane {

// Pairs that a layout writes down, read like a dictionary. The first of equal keys counts.
//
//     rarityColors='{"COMMON": "rarityCommon", "RARE": "rarityRare"}'
template <class Key, class Value>
class SerializableDictionary {
public:
    void Add(Key key, Value value) { m_pairs.emplace_back(std::move(key), std::move(value)); }
    // None for a key that isn't there.
    const Value* Find(const Key& key) const {
        const auto found = std::ranges::find(m_pairs, key, &std::pair<Key, Value>::first);
        return found == m_pairs.end() ? nullptr : &found->second;
    }

    void ReadLayout(const LayoutValue& layout) {
        m_pairs.clear();
        const JsonValue json = JsonValue::Parse(layout.text);
        for (const auto& [name, text] : json.AsObject()) {
            auto& [key, value] = m_pairs.emplace_back();
            ReadLayoutValue(LayoutValue{name, layout.object}, key);
            ReadLayoutValue(LayoutValue{text.AsText(), layout.object}, value);
        }
    }

private:
    std::vector<std::pair<Key, Value>> m_pairs;
};

} // namespace torvane
