/*
 * Declares the installer that binds the social network's SDK and controller.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct SocialSDKInstaller
{
    void InstallBindings(Container& container) const;
};
}
