#pragma once

namespace Corvalenta
{
class Json;
}

namespace Corvalenta::Utils
{
// Saves a number that is never negative: `FIELDS(Pass, As<SavedCount>(Points))`. 0 is left out. A negative number in a
// damaged file is logged and read as 0.
struct SavedCount
{
    static Json Write(int count);
    static int Read(const Json& json);
};
}
