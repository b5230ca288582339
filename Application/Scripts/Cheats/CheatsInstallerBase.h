#pragma once

#include "Engine/Engine.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
// Base of installers whose bindings exist only if the program was started with developer tools.
template <class TInstaller>
struct CheatsInstallerBase
{
    void InstallBindings(Container& container) const
    {
        if (Engine::Current().Options().HasDeveloperTools)
        {
            static_cast<const TInstaller*>(this)->InstallCheatBindings(container);
        }
    }
};
}
