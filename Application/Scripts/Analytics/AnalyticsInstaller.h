/*
 * Declares the binding of the analytics controller; for a reference, the forward declaration of
 * `Container` is enough.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AnalyticsInstaller
{
    void InstallBindings(Container& container) const;
};
}
