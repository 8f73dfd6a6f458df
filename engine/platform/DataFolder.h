#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace torvane {

// The folder in which the game may write. Names can't lead out of it.
class DataFolder {
public:
    // Makes the folder when it isn't there.
    explicit DataFolder(std::filesystem::path root);
    // The player's own: XDG_DATA_HOME/torvane or ~/.local/share/torvane.
    static std::filesystem::path OfPlayer();

    std::optional<std::string> Read(std::string_view name) const;
    // All or nothing: a crash leaves the old content. Throws when it can't be written.
    void Write(std::string_view name, std::string_view content) const;
    bool Exists(std::string_view name) const;
    void Delete(std::string_view name) const;
    // The names of the files that lie directly in it.
    std::vector<std::string> Files() const;
    // Throws for an absolute name and for one with "..".
    std::filesystem::path PathOf(std::string_view name) const;

private:
    std::filesystem::path m_root;
};

} // namespace torvane
