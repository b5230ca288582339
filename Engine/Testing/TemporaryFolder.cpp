#include "Engine/Testing/TemporaryFolder.h"

#include <cerrno>
#include <cstdlib>
#include <string>
#include <system_error>

namespace Corvalenta
{
TemporaryFolder::TemporaryFolder()
{
    std::string path = std::filesystem::temp_directory_path() / "jollivast-XXXXXX";
    if (!mkdtemp(path.data()))
    {
        throw std::system_error(errno, std::generic_category(), path);
    }
    _path = path;
}

TemporaryFolder::~TemporaryFolder()
{
    std::error_code error;
    std::filesystem::remove_all(_path, error);
}
}
