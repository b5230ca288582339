/*
 * Declares the installer that binds the example feature's controller.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ExampleFeatureNameInstaller
{
    void InstallBindings(Container& container) const;
};
}
