/*
 * Binds the services for outfits and for their rewards.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct OutfitsInstaller
{
    void InstallBindings(Container& container) const;
};
}
