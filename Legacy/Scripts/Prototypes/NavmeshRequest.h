#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class NavigationSurface;
class Object;
}

namespace Corvalenta::Legacy
{
// Builds the ways anew a while after it was asked for. Until then, and for a while after that, requests are dropped.
class NavmeshRequest
{
public:
    // `owner` has this as a member.
    void Make(const Object& owner, Ref<NavigationSurface> surface, double secondsBefore, double secondsAfter);

private:
    bool _navmeshRequested = false;
};
}
