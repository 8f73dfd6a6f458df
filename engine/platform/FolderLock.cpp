#include "engine/platform/FolderLock.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace torvane {

// The folder itself is locked: that needs no file, so it works on a full disk too. Where a file system knows no locks
// the game goes without.
FolderLock::FolderLock(const std::filesystem::path& folder)
    : m_folder(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)),
      m_isMine(flock(m_folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) {}

FolderLock::~FolderLock() {
    if (m_folder >= 0) close(m_folder);
}

} // namespace torvane
