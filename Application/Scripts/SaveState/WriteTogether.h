#pragma once

#include "Engine/Json/Json.h"

namespace Corvalenta
{
class Files;
enum class Flush : uint8_t;
}

namespace Corvalenta::Application
{
// Replaces files by what stands under their names. What was paid for in one may stand in another: if the program ends
// in between, `FinishWriting` brings the rest up to them at the next start. One that cannot be written keeps no other
// from it; the first `FileError` is thrown in the end.
void WriteTogether(Files& files, const Json::Object& contents, Flush flush);
void FinishWriting(Files& files);
}
