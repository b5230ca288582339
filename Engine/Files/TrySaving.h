#pragma once

#include <filesystem>
#include <system_error>

namespace Corvalenta
{
// Tries whether files can be saved in the folder, and returns the error if they cannot. Creates the folder if there is
// none, and leaves no file in it.
std::error_code TrySavingIn(const std::filesystem::path& folder);
}
