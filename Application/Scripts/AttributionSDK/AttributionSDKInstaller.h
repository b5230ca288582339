/*
 * Declares the installer that puts this folder's bindings into a `Container`.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AttributionSDKInstaller
{
    void InstallBindings(Container& container) const;
};
}
