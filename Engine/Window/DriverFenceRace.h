#pragma once

namespace Corvalenta
{
// Works around a fault of one particular graphics driver. Call this once an OpenGL context exists. Returns whether that
// driver is in use.
bool MendDriverFenceRace();
}
