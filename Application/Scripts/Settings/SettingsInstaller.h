/*
 * Declares the installer for the settings service and its config.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct SettingsInstaller
{
    void InstallBindings(Container& container) const;
};
}
