#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;

namespace torvane {

// The small values that the device stores for the game: flags, counters, dates. What was set since the last Save is
// lost in a crash; everything before stays.
class Settings {
public:
    // Kept in memory alone.
    Settings() = default;
    // A broken file is set aside and reported, and the settings begin empty.
    explicit Settings(const std::filesystem::path& file);

    // They begin empty although there may have been some: the file was broken, or the disk full. Stays so until all are
    // deleted.
    bool WereLost() const { return HasKey(kLost); }

    // A value of another kind counts as missing.
    int GetInt(std::string_view key, int fallback = 0) const { return Get(key, fallback); }
    float GetFloat(std::string_view key, float fallback = 0) const { return Get(key, fallback); }
    std::string GetString(std::string_view key, const std::string& fallback = {}) const { return Get(key, fallback); }
    bool HasKey(std::string_view key) const { return m_values.contains(key); }

    // True at the first call, and never again on this device. Setting the key to 0 makes it new once more.
    bool FirstTime(std::string_view key);

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetString(std::string_view key, std::string value) { Set(key, std::move(value)); }
    void DeleteKey(std::string_view key);
    void DeleteAll();
    void Save();

private:
    using Value = std::variant<int, float, std::string>;
    static constexpr const char* kLost = "SettingsLost";
    struct Close {
        void operator()(sqlite3* database) const;
    };

    template <class T>
    T Get(std::string_view key, const T& fallback) const {
        const auto found = m_values.find(key);
        const T* value = found == m_values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : fallback;
    }
    void Set(std::string_view key, Value value);
    // SQLite's answer.
    int Open(const std::filesystem::path& file);

    std::map<std::string, Value, std::less<>> m_values;
    std::unique_ptr<sqlite3, Close> m_database;
    bool m_isChanged = false;
};

} // namespace torvane
