#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta::GameHub
{
// With less than this left, skipping a build costs nothing.
inline TimeSpan FreeSkipLimit()
{
    return TimeSpan::FromMinutes(5);
}
}
