/*
 * Reads and writes files by names relative to one folder. The methods that take a name send it
 * through PathOf, which throws for names that lead outside. Write fills a second file, forces it
 * to the disk and only then renames it over the old one, so a reader meets either the old content
 * or the new.
 */
#include "engine/platform/DataFolder.h"

#include "engine/platform/ContentFiles.h"

#include <algorithm>
#include <cstdlib>
#include <fcntl.h>
#include <stdexcept>
#include <unistd.h>

namespace torvane {
namespace {

bool WriteAll(int file, std::string_view content) {
    // One call may take only a part: of 16 bytes perhaps 10, and the next round writes the other
    // 6.
    while (!content.empty()) {
        const ssize_t written = write(file, content.data(), content.size());
        if (written <= 0) return false;
        content.remove_prefix(static_cast<size_t>(written));
    }
    // Without this, the rename could reach the disk before the content does.
    return fsync(file) == 0;
}

} // namespace

DataFolder::DataFolder(std::filesystem::path root) : m_root(std::move(root)) {
    std::filesystem::create_directories(m_root);
}

std::filesystem::path DataFolder::OfPlayer() {
    // An empty variable counts as unset.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::filesystem::path(data) / "torvane";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/torvane";
}

std::filesystem::path DataFolder::PathOf(std::string_view name) const {
    const std::filesystem::path path(name);
    // Compares whole steps, so "a/../b" is refused but "a..b" is allowed.
    const bool leaves = std::ranges::any_of(path, [](const auto& step) { return step == ".."; });
    if (path.empty() || path.is_absolute() || leaves) {
        throw std::invalid_argument("\"" + std::string(name) + "\" is no file of the data folder");
    }
    // An absolute path would replace the root here, which is why it is refused above.
    return m_root / path;
}

std::optional<std::string> DataFolder::Read(std::string_view name) const { return ReadFile(PathOf(name)); }

void DataFolder::Write(std::string_view name, std::string_view content) const {
    const std::filesystem::path path = PathOf(name);
    std::filesystem::create_directories(path.parent_path());
    // In the same folder, because a rename can't cross file systems.
    const std::filesystem::path beside = path.string() + ".new";
    // Clears what an interrupted write left behind; only the owner may read the file.
    const int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    const bool isWritten = file >= 0 && WriteAll(file, content);
    if (file >= 0) close(file);
    if (!isWritten) throw std::runtime_error("Can't write " + path.filename().string());
    std::filesystem::rename(beside, path);
}

bool DataFolder::Exists(std::string_view name) const { return std::filesystem::is_regular_file(PathOf(name)); }

void DataFolder::Delete(std::string_view name) const { std::filesystem::remove(PathOf(name)); }

std::vector<std::string> DataFolder::Files() const {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(m_root)) {
        if (entry.is_regular_file()) names.push_back(entry.path().filename().string());
    }
    // The disk gives the entries in no particular order.
    std::ranges::sort(names);
    return names;
}

} // namespace torvane
