#pragma once

namespace Corvalenta
{
// Once there is a context: mends a fault of its driver, if that is the one that has it. Says whether it is.
bool MendDriverFenceRace();
}
