/*
 * Declares the installer for the service that minimizes the program.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ApplicationQuittingInstaller
{
    void InstallBindings(Container& container) const;
};
}
