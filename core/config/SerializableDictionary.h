#pragma once
#include "engine/base/Members.h"

#include <map>
#include <stdexcept>
#include <vector>

namespace torvane {

// Pairs in the order in which somebody wrote them down, read like a dictionary. The first of equal keys counts.
template <class Key, class Value>
class SerializableDictionary {
public:
    struct SmartDictionaryKeyPairValue {
        Key m_key;
        Value m_value;
        MEMBERS(m_key, m_value)
    };

    void Add(Key key, Value value) { m_Dictionnary.push_back({std::move(key), std::move(value)}); }
    bool ContainsKey(const Key& key) const { return Find(key) != m_Dictionnary.end(); }
    bool ContainsValue(const Value& value) const {
        return std::ranges::any_of(m_Dictionnary, [&](const auto& pair) { return pair.m_value == value; });
    }
    const Value& operator[](const Key& key) const {
        const auto found = Find(key);
        if (found == m_Dictionnary.end()) throw std::out_of_range("The key isn't in the dictionary");
        return found->m_value;
    }
    bool Remove(const Key& key) {
        const auto found = Find(key);
        if (found == m_Dictionnary.end()) return false;
        m_Dictionnary.erase(found);
        return true;
    }
    std::vector<Value> Values() const {
        std::vector<Value> values;
        for (const auto& pair : m_Dictionnary) values.push_back(pair.m_value);
        return values;
    }
    // Fails when a key stands twice.
    std::map<Key, Value> ToDictionary() const {
        std::map<Key, Value> dictionary;
        for (const auto& pair : m_Dictionnary) {
            if (!dictionary.emplace(pair.m_key, pair.m_value).second) {
                throw std::invalid_argument("A key stands twice in the dictionary");
            }
        }
        return dictionary;
    }

    std::vector<SmartDictionaryKeyPairValue> m_Dictionnary;
    MEMBERS(m_Dictionnary)

private:
    auto Find(const Key& key) const {
        return std::ranges::find_if(m_Dictionnary, [&](const auto& pair) { return pair.m_key == key; });
    }
};

} // namespace torvane
