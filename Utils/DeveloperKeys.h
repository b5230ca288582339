#pragma once

#include "Engine/Input/InputEvent.h"

// Keys that do something only where the program was started for developers, and not while they type into a field.
namespace Corvalenta::Utils
{
bool DeveloperHolds(Key key);
bool DeveloperPressed(Key key);
bool DeveloperReleased(Key key);
}
