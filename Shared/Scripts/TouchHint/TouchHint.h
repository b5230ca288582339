#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Object;
}

namespace Corvalenta::Shared
{
// The hint of a control that is held or swiped. It stays for a moment after the player has done what it says.
class TouchHint
{
public:
    Property<bool> IsWanted{false};
    // Once for each use that began while the hint was wanted.
    Event<> Shown;

    // `owner` is the object that the hint is a member of.
    void NoteUse(const Object& owner, CancellationToken ct);
};
}
