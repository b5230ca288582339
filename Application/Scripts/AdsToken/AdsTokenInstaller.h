/*
 * Declares the step that adds the token service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AdsTokenInstaller
{
    void InstallBindings(Container& container) const;
};
}
