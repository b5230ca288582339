#pragma once

namespace Corvalenta::Legacy
{
// Whether any finger is over a UI element. The world must ignore touches then. Joysticks do not count, because they
// cover the whole screen.
bool IsPointerOverUIElement();
}
