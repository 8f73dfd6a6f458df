#pragma once
#include "engine/base/Json.h"
#include "engine/scene/System.h"

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace torvane {

// The game's content by resource path: templates, pictures, clips, data. Each is read once and shared until nobody
// holds it and ReleaseUnused is called. A record, or a list of them, is read from a JSON file. Any other class T that
// can be loaded has `static std::shared_ptr<const T> Read(path, bytes)`, and `kEndings`, those of its files.
class Resources {
public:
    struct Source {
        // The bytes behind a path without ending, tried with each of the endings; nothing when there is no such file.
        std::function<std::optional<std::string>(const std::string& path, std::span<const char* const> endings)> read;
        // The paths of all such files in a folder, sorted.
        std::function<std::vector<std::string>(const std::string& folder, std::span<const char* const> endings)> list;
    };
    void SetSource(Source source) { m_source = std::move(source); }

    // None when there is no such resource, which is an error in the log.
    template <class T>
    std::shared_ptr<const T> Load(std::string_view path) {
        std::shared_ptr<const T> found = Find<T>(path);
        if (!found) TellMissing(typeid(T), path);
        return found;
    }
    // The same for those that have something else where there is none.
    template <class T>
    std::shared_ptr<const T> Find(std::string_view path) {
        std::shared_ptr<const void>& kept = m_loaded[Key(typeid(T), path)];
        if (!kept) kept = Read<T>(std::string(path));
        return std::static_pointer_cast<const T>(kept);
    }
    // Whether Load needs no file for it.
    template <class T>
    bool Has(std::string_view path) const {
        const auto found = m_loaded.find(Key(typeid(T), path));
        return found != m_loaded.end() && found->second;
    }
    // What Load would read, for whoever makes it elsewhere and puts it here.
    template <class T>
    std::optional<std::string> ReadFile(const std::string& path) const {
        return m_source.read ? m_source.read(path, EndingsOf<T>()) : std::nullopt;
    }
    template <class T>
    std::vector<std::shared_ptr<const T>> LoadAll(const std::string& folder) {
        std::vector<std::shared_ptr<const T>> all;
        if (!m_source.list) return all;
        for (const std::string& path : m_source.list(folder, EndingsOf<T>())) all.push_back(Load<T>(path));
        return all;
    }
    // Puts a ready one under a path, as pictures from outside and tests need it.
    template <class T>
    void Put(std::string_view path, std::shared_ptr<const T> resource) {
        m_loaded[Key(typeid(T), path)] = std::move(resource);
    }
    // Forgets what nobody else holds: everything, or one kind.
    void ReleaseUnused() { ReleaseWhere({}); }
    template <class T>
    void Release() {
        ReleaseWhere(Key(typeid(T), {}));
    }
    // The next Load reads the file again, whatever its kind.
    void Forget(std::string_view path);

private:
    static std::string Key(std::type_index type, std::string_view path);
    void ReleaseWhere(std::string_view ending);
    void TellMissing(const std::type_info& type, std::string_view path) const;
    template <class T>
    static std::span<const char* const> EndingsOf() {
        static constexpr const char* kOfRecords[] = {".json"};
        if constexpr (requires { T::kEndings; }) {
            return T::kEndings;
        } else {
            return kOfRecords;
        }
    }
    template <class T>
    std::shared_ptr<const T> Read(const std::string& path) const {
        const std::optional<std::string> bytes = ReadFile<T>(path);
        if (!bytes) return nullptr;
        if constexpr (requires { T::Read(path, *bytes); }) {
            return T::Read(path, *bytes);
        } else {
            return std::make_shared<const T>(ParseJson<T>(*bytes));
        }
    }

    Source m_source;
    std::unordered_map<std::string, std::shared_ptr<const void>> m_loaded;
};

} // namespace torvane
