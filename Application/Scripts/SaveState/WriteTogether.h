#pragma once

#include "Engine/Json/Json.h"

#include <cstdint>
#include <optional>

namespace Corvalenta
{
class Files;
enum class Flush : uint8_t;
}

namespace Corvalenta::Application
{
// Replaces the named files by these contents, all of them or none, because one file may hold what was paid for in
// another. `ReadTogether` sees it that way even if the program ends in between. Throws a `FileError` if the disk
// refuses. If only some of the files could be written, the next call writes the others.
void WriteTogether(Files& files, Json::Object contents, Flush flush);
std::optional<std::string> ReadTogether(Files& files, std::string_view name);
}
