#pragma once
#include "engine/base/Json.h"

#include <set>
#include <typeindex>
#include <unordered_map>

namespace torvane {

// What the backend keeps of the player. Each feature has its members of it in a record of its own, a part, which only
// it compiles; what nobody knows stays as it is.
class PlayerDocument {
public:
    PlayerDocument() = default;
    PlayerDocument(const PlayerDocument&) = delete;
    PlayerDocument& operator=(const PlayerDocument&) = delete;

    // As the document has it, then as it was changed. There is one of each type, and it stays where it is: another
    // document only fills it anew.
    template <class T>
    T& Part() {
        const auto known = m_parts.find(typeid(T));
        AnyPart& part = known == m_parts.end() ? Add(typeid(T), std::make_unique<PartOf<T>>()) : *known->second;
        return static_cast<PartOf<T>&>(part).record;
    }
    // The first look into a part changes nothing that one could see.
    template <class T>
    const T& Part() const {
        return const_cast<PlayerDocument*>(this)->Part<T>();
    }

    void Read(JsonValue document);
    // With all that the parts hold now.
    const JsonValue& Write();

private:
    struct AnyPart {
        virtual ~AnyPart() = default;
        virtual void Read(const JsonValue& document) = 0;
        virtual JsonValue Write() const = 0;
    };
    template <class T>
    struct PartOf : AnyPart {
        void Read(const JsonValue& document) override { record = FromJson<T>(document); }
        JsonValue Write() const override { return ToJson(record); }
        T record{};
    };

    AnyPart& Add(std::type_index type, std::unique_ptr<AnyPart> part);

    JsonValue m_document = JsonValue::Object();
    std::unordered_map<std::type_index, std::unique_ptr<AnyPart>> m_parts;
    // The members that parts have: each belongs to one.
    std::set<std::string> m_owned;
};

} // namespace torvane
