/*
 * Binds the controller that connects the remote configuration's cheats page to its data. The
 * controller holds references to the remote configuration and the preferences, and hands both to
 * the page in `Setup`, so the page needs no access to the container. Both must outlive the
 * controller.
 */
#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigCheatsInstaller.h"

#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigCheatsPageUI.h"
#include "Application/Scripts/Cheats/CheatsPageController.h"

namespace Corvalenta::Application
{
namespace
{
class RemoteConfigCheatsController final : public CheatsPageController<RemoteConfigCheatsPageUI>
{
public:
    RemoteConfigCheatsController(ICheatsController& cheats, IRemoteConfigController& remoteConfig,
                                 Preferences& preferences)
        : CheatsPageController(cheats), _remoteConfig(remoteConfig), _preferences(preferences)
    {
    }

private:
    void Setup(RemoteConfigCheatsPageUI& page) override { page.Setup(_remoteConfig, _preferences); }

    IRemoteConfigController& _remoteConfig;
    Preferences& _preferences;
};
}

void RemoteConfigCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<RemoteConfigCheatsController>();
}
}
