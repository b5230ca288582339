#pragma once

#include <string_view>

namespace Corvalenta
{
class Json;
}

namespace Corvalenta::Application
{
// Brings the application's file up to date. False if it comes from a version that is too old: then it says nothing but
// that the player is to be compensated.
bool MigrateSaveState(Json& file);

// Whether files that carry this version can be used: "1.0.0", two to four numbers, and not too old.
bool IsSupportedVersion(std::string_view version);
}
