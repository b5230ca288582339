#pragma once

#include "Engine/Input/Input.h"

// Keys that do something only where the program was started for developers.
namespace Corvalenta::Legacy
{
inline bool DeveloperHolds(Key key)
{
    Engine& engine = Engine::Current();
    return engine.Options().HasDeveloperTools && engine.Get<Input>().IsHeld(key);
}

inline bool DeveloperPressed(Key key)
{
    Engine& engine = Engine::Current();
    return engine.Options().HasDeveloperTools && engine.Get<Input>().WentDown(key);
}

inline bool DeveloperReleased(Key key)
{
    Engine& engine = Engine::Current();
    return engine.Options().HasDeveloperTools && engine.Get<Input>().WentUp(key);
}
}
