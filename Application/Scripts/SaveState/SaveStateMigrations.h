#pragma once

#include <string_view>

namespace Corvalenta
{
class Json;
}

namespace Corvalenta::Application
{
// Brings the content of the application's file up to date. Returns false if the file names no version, or one that is
// not supported. `file` then only says that the player has to be compensated.
bool MigrateSaveState(Json& file);

// Whether files that were saved by this version can be used. It must consist of two to four numbers, such as "1.0.0",
// and must not be too old.
bool IsSupportedVersion(std::string_view version);
}
