/*
 * Lets a game bind the swipe control without including its controller.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `ISwipeController`.
struct SwipeInstaller
{
    void InstallBindings(Container& container) const;
};
}
