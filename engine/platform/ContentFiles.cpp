/*
 * Finds content files through an index that is built once from the disk, so that lookups ignore
 * case and needn't search folders. Read also notes when each file was written. TakeChanges
 * compares those times with the disk and builds the index anew, which is how added files become
 * known.
 */
#include "engine/platform/ContentFiles.h"

#include "engine/base/LetterCase.h"

#include <algorithm>
#include <fstream>
#include <utility>

namespace torvane {

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);
    std::ifstream file(path, std::ios::binary);
    if (error || !file) return std::nullopt;
    std::string bytes(size, '\0');
    file.read(bytes.data(), static_cast<std::streamsize>(size));
    // The file may have shrunk since its size was asked; this cuts off the zeros that weren't
    // filled.
    bytes.resize(static_cast<size_t>(file.gcount()));
    return bytes;
}

// Joining with an empty name adds the slash, which Scan counts on when it cuts the root off by
// length.
ContentFiles::ContentFiles(const std::filesystem::path& root) : m_root((root / "").string()), m_files(Scan()) {}

// Every game begins with this, so it asks the disk for the folders alone and for nothing about each file.
ContentFiles::Index ContentFiles::Scan() const {
    Index files;
    std::error_code error;
    const auto options = std::filesystem::directory_options::follow_directory_symlink;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(m_root, options, error)) {
        if (!entry.is_regular_file(error)) continue;
        std::string path = entry.path().native().substr(m_root.size());
        std::string lower = ToLowerCase(path);
        // Of two paths that differ only in case, the first one met stays.
        files.emplace(std::move(lower), std::move(path));
    }
    return files;
}

// The index holds nothing outside the folder, so a path with ".." simply isn't in it.
std::optional<std::filesystem::path> ContentFiles::Find(std::string_view path,
                                                        std::span<const char* const> endings) const {
    const std::string lower = ToLowerCase(path);
    // The order of the endings decides when several files fit. They must be in lower case, as the
    // index's keys are.
    for (const char* ending : endings) {
        if (const auto found = m_files.find(lower + ending); found != m_files.end()) return m_root + found->second;
    }
    return std::nullopt;
}

std::optional<std::string> ContentFiles::Read(std::string_view path, std::span<const char* const> endings) {
    const auto found = Find(path, endings);
    if (!found) return std::nullopt;
    std::error_code error;
    // The time is taken before the content, so a change in between shows up in the next
    // TakeChanges rather than being missed.
    m_read[found->string()] = std::filesystem::last_write_time(*found, error);
    return ReadFile(*found);
}

std::vector<std::string> ContentFiles::List(std::string_view folder, std::span<const char* const> endings) const {
    const std::string start = ToLowerCase(folder) + '/';
    std::vector<std::string> paths;
    // The keys are sorted, so a folder's files lie together and the walk ends at the first other
    // one. The slash keeps "maps" from taking in "maps2/a.png".
    for (auto file = m_files.lower_bound(start); file != m_files.end() && file->first.starts_with(start); ++file) {
        // A further slash means a deeper folder.
        if (file->first.find('/', start.size()) != std::string::npos) continue;
        for (const std::string_view ending : endings) {
            if (!file->first.ends_with(ending)) continue;
            paths.push_back(file->second.substr(0, file->second.size() - ending.size()));
        }
    }
    return paths;
}

std::vector<std::string> ContentFiles::TakeChanges() {
    m_files = Scan();
    std::vector<std::string> changes;
    for (auto& [file, written] : m_read) {
        std::error_code error;
        const auto now = std::filesystem::last_write_time(file, error);
        // A file that is gone gives the smallest time, which differs from the noted one. As that
        // is stored in turn, the loss is told once and a return counts as a new change.
        if (std::exchange(written, now) == now) continue;
        changes.push_back(std::filesystem::path(file.substr(m_root.size())).replace_extension().generic_string());
    }
    return changes;
}

} // namespace torvane
