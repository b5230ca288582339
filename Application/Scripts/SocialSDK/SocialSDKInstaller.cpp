/*
 * Binds the controller of the social network and the SDK that it talks to, each under its
 * interface.
 */
#include "Application/Scripts/SocialSDK/SocialSDKInstaller.h"

#include "Application/Scripts/OutsideServices/OutsideServicesInstaller.h"
#include "Application/Scripts/SocialSDK/LocalSocialSDK.h"
#include "Application/Scripts/SocialSDK/SocialSDKController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void SocialSDKInstaller::InstallBindings(Container& container) const
{
    container.Install<OutsideServicesInstaller>();
    // The controller knows only `ISocialSDK`, so another implementation can be bound here without
    // changing it.
    container.Bind<LocalSocialSDK, ISocialSDK>();
    container.Bind<SocialSDKController, ISocialSDKController>();
}
}
