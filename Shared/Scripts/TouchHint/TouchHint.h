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
// The tutorial's hint for a control that is held or swiped. It stays for a moment after the player has done what it
// says.
class TouchHint
{
public:
    Property<bool> IsWanted{false};
    // Raised once for each use of the control that began while `IsWanted` was true.
    Event<> Shown;

    // Must be called when the player uses the control. `owner` is the object that has this hint as a member.
    void NoteUse(const Object& owner, CancellationToken ct);
};
}
