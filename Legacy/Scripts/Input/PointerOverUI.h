#pragma once

namespace Corvalenta::Legacy
{
// Whether the pointer is over a UI element, so that the world must ignore it. Joysticks do not count, because they
// cover the whole screen.
bool IsPointerOverUIElement();
}
