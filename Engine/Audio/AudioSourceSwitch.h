#pragma once

#include "Engine/Engine.h"

namespace Corvalenta
{
// The player's choice whether `AudioSource`s are heard. Sounds that they start while this is off last as long as
// otherwise, in silence.
struct AudioSourceSwitch final : EngineSystem
{
    bool IsOn = true;
};
}
