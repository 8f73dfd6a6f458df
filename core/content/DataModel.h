#pragma once
#include "core/content/IIdentifiableVO.h"

#include <memory>
#include <stdexcept>
#include <vector>

namespace torvane {

// A repository of content records by their id, in the order in which they were added. They are read where they are, and
// are there until the content is loaded anew: whoever keeps one for longer copies it. Large ones are shared, as
// DataModel<std::shared_ptr<T>>.
template <class T>
class DataModel {
public:
    const std::vector<T>& GetList() const { return m_valueObjects; }
    size_t Count() const { return m_valueObjects.size(); }
    bool Exists(int32_t id) const { return Find(id) != nullptr; }

    // The record with that id. A missing one reads as record 0, and as an empty record where there is none at all.
    const T& Get(int32_t id) const {
        static const T kNone{};
        if (const T* found = Find(id)) return *found;
        if (m_valueObjects.empty()) return kNone;
        if (const T* fallback = Find(0)) return *fallback;
        throw std::out_of_range("There is no record " + std::to_string(id));
    }
    void Add(T record) {
        if (Exists(IdOf(record)))
            throw std::invalid_argument("Unable to add the object in model. The object already exists.");
        m_placeById.emplace(IdOf(record), m_valueObjects.size());
        m_valueObjects.push_back(std::move(record));
    }
    void Set(T record) {
        T* found = const_cast<T*>(Find(IdOf(record)));
        if (!found) throw std::invalid_argument("Unable to set the object in model. The object does not exists.");
        *found = std::move(record);
    }
    void Remove(int32_t id) {
        const auto found = m_placeById.find(id);
        if (found == m_placeById.end()) return;
        const size_t place = found->second;
        m_valueObjects.erase(m_valueObjects.begin() + static_cast<ptrdiff_t>(place));
        m_placeById.erase(found);
        for (auto& [_, other] : m_placeById) other -= other > place;
    }
    void Clear() { *this = {}; }

private:
    template <IIdentifiableVO Record>
    static int32_t IdOf(const Record& record) {
        return record.GetId();
    }
    template <IIdentifiableVO Record>
    static int32_t IdOf(const std::shared_ptr<Record>& record) {
        return record->GetId();
    }
    const T* Find(int32_t id) const {
        const auto found = m_placeById.find(id);
        return found == m_placeById.end() ? nullptr : &m_valueObjects[found->second];
    }

    std::vector<T> m_valueObjects;
    std::unordered_map<int32_t, size_t> m_placeById;
};

} // namespace torvane
