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
// Rebuilds a navigation surface some time after a request. Further requests are ignored until `secondsAfter` have
// passed since then.
class NavmeshRequest
{
public:
    // `owner` must be the object that has this request as a member.
    void Make(const Object& owner, Ref<NavigationSurface> surface, double secondsBefore, double secondsAfter);

private:
    bool _navmeshRequested = false;
};

// Enables the node's `NavigationAgent` as soon as the navigation surface covers the node's place. For units that may
// appear on new ground, before the surface has been rebuilt.
class WaitsForWays final : public Component
{
public:
    void OnUpdate() override;
};
}
