#pragma once

#include "Engine/Engine.h"

namespace Corvalenta
{
// Whether the disk refused the player's last progress when the engine ended. Until then saving is tried again;
// afterwards only the program is left to tell him.
struct LastSave final : EngineSystem
{
    bool HasFailed = false;
};
}
