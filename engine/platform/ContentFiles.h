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
    explicit ContentFiles(const std::filesystem::path& root);

    // The first file of that path with one of the endings (".png").
    std::optional<std::filesystem::path> Find(std::string_view path, std::span<const char* const> endings) const;
    std::optional<std::string> Read(std::string_view path, std::span<const char* const> endings);
    // The resource paths of all files with one of the endings that lie directly in the folder, sorted.
    std::vector<std::string> List(std::string_view folder, std::span<const char* const> endings) const;

    // The resource paths of the files that were read and have changed or gone since then, each once. Finds new files.
    std::vector<std::string> TakeChanges();

private:
    // The files' paths in the folder by the same in lower case.
    using Index = std::map<std::string, std::string, std::less<>>;

    Index Scan() const;

    // With a slash at its end.
    std::string m_root;
    Index m_files;
    // When those that were read had been written.
    std::map<std::string, std::filesystem::file_time_type> m_read;
};

// The whole file; nothing when it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

} // namespace torvane
