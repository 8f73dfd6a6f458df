#pragma once
#include <filesystem>

namespace torvane {

// Keeps a folder for one program alone. It ends with the program, even when that is killed.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // False while another program has the folder.
    bool IsMine() const { return m_isMine; }

private:
    int m_folder;
    bool m_isMine;
};

} // namespace torvane
