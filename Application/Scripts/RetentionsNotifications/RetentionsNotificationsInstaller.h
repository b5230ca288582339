/*
 * Declares the installer that adds the retention reminders to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct RetentionsNotificationsInstaller
{
    void InstallBindings(Container& container) const;
};
}
