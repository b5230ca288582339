#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
// Binds the services of all features.
struct FeatureInstallers
{
    void InstallBindings(Container& container) const;
};
}
