#pragma once

namespace Corvalenta::Legacy
{
// The world does not answer a finger that is. A joystick, which covers the whole screen, does not count.
bool IsPointerOverUIElement();
}
