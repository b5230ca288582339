/*
 * Three key queries share one check and differ only in the Input method they pass to it.
 */
#include "Utils/DeveloperKeys.h"

#include "Engine/Input/Input.h"
#include "Engine/UI/InputField.h"

namespace Corvalenta::Utils
{
namespace
{
bool IsCommand(bool (Input::*isSo)(Key) const, Key key)
{
    Engine& engine = Engine::Current();
    // The option comes first, so without developer tools the key is not even looked up.
    return engine.Options().HasDeveloperTools && (engine.Get<Input>().*isSo)(key) && !InputField::IsTyping();
}
}

bool DeveloperHolds(Key key)
{
    return IsCommand(&Input::IsHeld, key);
}

bool DeveloperPressed(Key key)
{
    return IsCommand(&Input::WentDown, key);
}

bool DeveloperReleased(Key key)
{
    return IsCommand(&Input::WentUp, key);
}
}
