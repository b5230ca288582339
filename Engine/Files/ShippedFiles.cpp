/*
 * Finds the asset folder whose first floor equals the given one exactly, and throws a `FileError`
 * if there is none.
 */
#include "Engine/Files/ShippedFiles.h"

#include "Engine/Content/AssetFolders.h"

#include <fmt/format.h>

namespace Corvalenta
{
Files ShippedFiles(std::string_view floor)
{
    for (const AssetFolder& folder : AssetFolders())
    {
        if (folder.Floors.front() == floor)
        {
            return Files(folder.Path / AssetFolder::RawFiles);
        }
    }
    throw FileError(fmt::format("{} has no Assets/, or is no part of this program.", floor));
}
}
