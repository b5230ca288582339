/*
 * Writes a count of 0 as null and turns null back into 0, so both directions must agree on that
 * pair.
 */
#include "Utils/Values/SavedCount.h"

#include "Engine/Core/Log.h"
#include "Engine/Json/Json.h"

namespace Corvalenta::Utils
{
Json SavedCount::Write(int count)
{
    return count == 0 ? Json() : Json(count);
}

int SavedCount::Read(const Json& json)
{
    const int count = json.IsNull() ? 0 : json.AsInt();
    if (count < 0)
    {
        LogWarning("A saved count is negative ({}). It reads as 0.", count);
        return 0;
    }
    return count;
}
}
