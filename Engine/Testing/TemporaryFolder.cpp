/*
 * Makes a folder with a unique name through mkdtemp, and removes it in the destructor.
 */
#include "Engine/Testing/TemporaryFolder.h"

#include <cerrno>
#include <cstdlib>
#include <string>
#include <system_error>
#include <unistd.h>

namespace Corvalenta
{
namespace
{
// In memory if possible: there is no disk to wait for.
std::filesystem::path FolderOfAll()
{
    const std::filesystem::path memory = "/dev/shm";
    return access(memory.c_str(), W_OK) == 0 ? memory : std::filesystem::temp_directory_path();
}
}

TemporaryFolder::TemporaryFolder()
{
    std::string path = FolderOfAll() / "jollivast-XXXXXX";
    // mkdtemp replaces the X letters in place, so `path` holds the real name afterwards.
    if (!mkdtemp(path.data()))
    {
        throw std::system_error(errno, std::generic_category(), path);
    }
    _path = path;
}

TemporaryFolder::~TemporaryFolder()
{
    // With an error code, a failed deletion does not throw from the destructor.
    std::error_code error;
    std::filesystem::remove_all(_path, error);
}
}
