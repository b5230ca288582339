#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"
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

// For who may be born on ground that is newer than the ways: switches the node's agent on once they lead there.
class WaitsForWays final : public Component
{
public:
    void OnUpdate() override;
};
}
