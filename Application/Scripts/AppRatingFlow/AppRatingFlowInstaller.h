/*
 * Gives the rating flow one stateless entry point for its bindings.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AppRatingFlowInstaller
{
    void InstallBindings(Container& container) const;
};
}
