#pragma once
#include "engine/base/Json.h"

#include <typeindex>

namespace torvane {

// What features keep of the player, each in a record of its own. Its members stand in his document beside all others,
// but only its feature knows them.
class RecordParts {
public:
    // As the document has it, then as it was changed. It lasts until the next load.
    template <class T>
    T& Get(const JsonValue::Object& document) {
        std::unique_ptr<Part>& part = m_parts[typeid(T)];
        if (!part) part = std::make_unique<PartOf<T>>(document);
        return static_cast<PartOf<T>&>(*part).record;
    }
    void Write(JsonValue::Object& document) const;
    void Forget() { m_parts.clear(); }

private:
    struct Part {
        virtual ~Part() = default;
        virtual JsonValue ToDocument() const = 0;
    };
    template <class T>
    struct PartOf : Part {
        explicit PartOf(const JsonValue::Object& document) : record(FromJson<T>(document)) {}
        JsonValue ToDocument() const override { return ToJson(record); }
        T record;
    };

    std::map<std::type_index, std::unique_ptr<Part>> m_parts;
};

} // namespace torvane
