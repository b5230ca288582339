/*
 * Checks, in a fresh engine, the assets of the folder that precedes "/Tests/" in the caller's
 * path.
 */
#include "Engine/Testing/CheckAssets.h"

#include "Engine/Content/Assets.h"

namespace Corvalenta
{
std::string CheckAssets(std::source_location place)
{
    // "Games/SlideRace/Tests/AssetTests.cpp"
    const std::string_view file = place.file_name();
    Engine engine;
    return engine.Get<Assets>().Check(file.substr(0, file.find("/Tests/")));
}
}
