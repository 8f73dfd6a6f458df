#pragma once
#include "engine/base/Contains.h"
#include "engine/scene/LayoutValue.h"

#include <map>
#include <stdexcept>
#include <vector>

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
    // Fails for a key that isn't there.
    const Value& operator[](const Key& key) const {
        const Value* value = Find(key);
        if (!value) throw std::out_of_range("The key isn't in the dictionary");
        return *value;
    }
    bool ContainsKey(const Key& key) const { return Find(key) != nullptr; }
    bool ContainsValue(const Value& value) const { return Contains(m_pairs, value, &std::pair<Key, Value>::second); }
    // The first of equal keys; false where there is none.
    bool Remove(const Key& key) {
        const auto found = std::ranges::find(m_pairs, key, &std::pair<Key, Value>::first);
        if (found == m_pairs.end()) return false;
        m_pairs.erase(found);
        return true;
    }
    std::vector<Value> Values() const {
        std::vector<Value> values;
        for (const auto& [_, value] : m_pairs) values.push_back(value);
        return values;
    }
    // Fails when a key stands twice.
    std::map<Key, Value> ToDictionary() const {
        std::map<Key, Value> dictionary(m_pairs.begin(), m_pairs.end());
        if (dictionary.size() != m_pairs.size()) throw std::invalid_argument("A key stands twice in the dictionary");
        return dictionary;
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
