#include "Engine/Files/FolderLock.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace Corvalenta
{
FolderLock::FolderLock(const std::filesystem::path& folder)
{
    std::error_code ignored; // whoever writes into the folder will report it
    std::filesystem::create_directories(folder, ignored);
    // A browser that the game opens must not inherit the lock.
    _descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    _isHeldByAnother = _descriptor >= 0 && flock(_descriptor, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock()
{
    if (_descriptor >= 0)
    {
        close(_descriptor);
    }
}
}
