#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Corvalenta
{
struct AssetFolder
{
    // The subfolder whose files are no assets: see `ShippedFiles`.
    static constexpr const char* RawFiles = "Files";

    std::filesystem::path Path;
    // The floors whose classes the assets can name: first the one that the folder belongs to, then those that it may
    // use.
    std::vector<std::string> Floors;
};

// The Assets/ folders of all floors this program was linked from, the lowest floor first. The tests of a floor also get
// its Tests/Assets/, as the last one, and see no assets of the floors above. The build writes the list, so a new folder
// needs no entry anywhere.
std::vector<AssetFolder> AssetFolders();
}
