#pragma once

#include <filesystem>
#include <vector>

namespace Corvalenta
{
// The Assets/ folders of all floors this program was linked from, the lowest floor first. The build writes the list, so
// a new folder needs no entry anywhere, and the tests of a floor see no assets of the floors above.
std::vector<std::filesystem::path> AssetFolders();
}
