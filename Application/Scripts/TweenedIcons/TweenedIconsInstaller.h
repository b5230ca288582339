/*
 * Declares the binding step for flying icons; `Container` is only forward-declared.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct TweenedIconsInstaller
{
    void InstallBindings(Container& container) const;
};
}
