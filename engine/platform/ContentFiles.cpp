#include "engine/platform/ContentFiles.h"

#include <algorithm>
#include <fstream>

namespace torvane {
namespace {

std::string Lower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; });
    return lower;
}

} // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);
    std::ifstream file(path, std::ios::binary);
    if (error || !file) return std::nullopt;
    std::string bytes(size, '\0');
    file.read(bytes.data(), static_cast<std::streamsize>(size));
    bytes.resize(static_cast<size_t>(file.gcount()));
    return bytes;
}

ContentFiles::ContentFiles(std::filesystem::path root) : m_root(std::move(root)), m_files(Scan()) {}

ContentFiles::Index ContentFiles::Scan() const {
    Index files;
    std::error_code error;
    const auto options = std::filesystem::directory_options::follow_directory_symlink;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(m_root, options, error)) {
        if (!entry.is_regular_file(error)) continue;
        const std::string path = entry.path().lexically_relative(m_root).generic_string();
        files[Lower(path)] = {entry.path(), entry.last_write_time(error)};
    }
    return files;
}

// The index holds nothing outside the folder, so a path with ".." simply isn't in it.
std::optional<std::filesystem::path> ContentFiles::Find(std::string_view path,
                                                        std::span<const char* const> endings) const {
    const std::string lower = Lower(path);
    for (const char* ending : endings) {
        if (const auto found = m_files.find(lower + ending); found != m_files.end()) return found->second.path;
    }
    return std::nullopt;
}

std::optional<std::string> ContentFiles::Read(std::string_view path, std::span<const char* const> endings) const {
    const auto found = Find(path, endings);
    return found ? ReadFile(*found) : std::nullopt;
}

std::vector<std::string> ContentFiles::List(std::string_view folder, std::span<const char* const> endings) const {
    const std::string start = Lower(folder) + '/';
    std::vector<std::string> paths;
    for (auto file = m_files.lower_bound(start); file != m_files.end() && file->first.starts_with(start); ++file) {
        if (file->first.find('/', start.size()) != std::string::npos) continue;
        for (const std::string_view ending : endings) {
            if (!file->first.ends_with(ending)) continue;
            std::string path = file->second.path.lexically_relative(m_root).generic_string();
            paths.push_back(path.substr(0, path.size() - ending.size()));
        }
    }
    return paths;
}

std::vector<std::string> ContentFiles::TakeChanges() {
    const Index before = std::exchange(m_files, Scan());
    std::vector<std::string> changes;
    const auto collect = [&](const Index& files, const Index& others) {
        for (const auto& [name, file] : files) {
            const auto other = others.find(name);
            if (other != others.end() && other->second.changed == file.changed) continue;
            changes.push_back(file.path.lexically_relative(m_root).replace_extension().generic_string());
        }
    };
    collect(m_files, before);
    collect(before, m_files);
    std::ranges::sort(changes);
    changes.erase(std::ranges::unique(changes).begin(), changes.end());
    return changes;
}

} // namespace torvane
