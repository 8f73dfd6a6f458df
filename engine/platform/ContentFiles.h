#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace torvane {

// The files that ship with the game, by resource path: relative to the content folder, without ending and without
// regard to case. Paths that leave the folder find nothing.
class ContentFiles {
public:
    explicit ContentFiles(std::filesystem::path root);

    // The first file of that path with one of the endings (".png").
    std::optional<std::filesystem::path> Find(std::string_view path, std::span<const char* const> endings) const;
    std::optional<std::string> Read(std::string_view path, std::span<const char* const> endings) const;
    // The resource paths of all files with one of the endings that lie directly in the folder, sorted.
    std::vector<std::string> List(std::string_view folder, std::span<const char* const> endings) const;

    // The resource paths of the files that were changed, added or removed since the last call.
    std::vector<std::string> TakeChanges();

private:
    struct File {
        std::filesystem::path path;
        std::filesystem::file_time_type changed;
    };
    // By lower-case path with ending.
    using Index = std::map<std::string, File, std::less<>>;

    Index Scan() const;

    std::filesystem::path m_root;
    Index m_files;
};

// The whole file; nothing when it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

} // namespace torvane
