#pragma once

#include "Engine/Engine.h"

namespace Corvalenta
{
// Whether the player's last progress could not be saved when the engine ended. Earlier failures do not count, since
// saving is tried again. After the end only the program is left to tell the player.
struct LastSave final : EngineSystem
{
    bool HasFailed = false;
};
}
