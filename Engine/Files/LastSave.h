#pragma once

#include "Engine/Engine.h"

namespace Corvalenta
{
// Whether the disk refused what the player owned when the game ended. While it runs it tries again; only the program
// that outlives it can tell him now.
struct LastSave final : EngineSystem
{
    bool HasFailed = false;
};
}
