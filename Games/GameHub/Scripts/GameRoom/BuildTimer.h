#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta::GameHub
{
// If a build has less time left than this, skipping the rest is free.
inline TimeSpan FreeSkipLimit()
{
    return TimeSpan::FromMinutes(5);
}
}
