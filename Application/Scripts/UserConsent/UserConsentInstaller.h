/*
 * Declares the installer that registers the consent services in a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct UserConsentInstaller
{
    void InstallBindings(Container& container) const;
};
}
