#pragma once

#include "Engine/Engine.h"

namespace Corvalenta
{
// Whether `AudioSource`s are heard: the player's choice. What they start while it is off lasts as long, in silence.
struct AudioSourceSwitch final : EngineSystem
{
    bool IsOn = true;
};
}
