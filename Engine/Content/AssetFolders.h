#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Corvalenta
{
struct AssetFolder
{
    // What lies in this folder of it is no asset: see `ShippedFiles`.
    static constexpr const char* RawFiles = "Files";

    std::filesystem::path Path;
    // Folders of the floors whose classes its assets can name: its own first, then those that one may use.
    std::vector<std::string> Floors;
};

// The Assets/ folders of all floors this program was linked from, the lowest floor first. The build writes the list, so
// a new folder needs no entry anywhere, and the tests of a floor see no assets of the floors above.
std::vector<AssetFolder> AssetFolders();
}
