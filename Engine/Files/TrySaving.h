#pragma once

#include <filesystem>
#include <system_error>

namespace Corvalenta
{
// What keeps files from being saved in the folder, if anything does. Makes it if there is none, and leaves no file
// there.
std::error_code TrySavingIn(const std::filesystem::path& folder);
}
