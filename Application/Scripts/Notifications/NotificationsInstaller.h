/*
 * Binds the services that schedule notifications and ask for permission.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct NotificationsInstaller
{
    void InstallBindings(Container& container) const;
};
}
