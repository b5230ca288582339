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
// Replaces files by what stands under their names. What was paid for in one may stand in another: for `ReadTogether`
// all are replaced or none is, also if the program ends in between. Where the disk refuses, that is a `FileError`; if
// only some files could be written, the next call writes the others.
void WriteTogether(Files& files, Json::Object contents, Flush flush);
std::optional<std::string> ReadTogether(Files& files, std::string_view name);
}
