#pragma once

#include "Engine/Input/InputEvent.h"

// These functions return true only if the program was started with developer tools, and no text field has the focus.
namespace Corvalenta::Utils
{
bool DeveloperHolds(Key key);
bool DeveloperPressed(Key key);
bool DeveloperReleased(Key key);
}
