#include "Engine/Files/TrySaving.h"

#include <cerrno>
#include <cstdlib>
#include <unistd.h>

namespace Corvalenta
{
std::error_code TrySavingIn(const std::filesystem::path& folder)
{
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error)
    {
        return error;
    }
    std::string name = folder / "can-be-saved.XXXXXX";
    const int file = mkstemp(name.data());
    if (file < 0)
    {
        return {errno, std::generic_category()};
    }
    // The file needs content that is flushed: a full disk accepts empty files, and may accept a text until it has to
    // keep it.
    if (write(file, name.data(), name.size()) < 0 || fsync(file) != 0)
    {
        error.assign(errno, std::generic_category());
    }
    close(file);
    unlink(name.c_str());
    return error;
}
}
