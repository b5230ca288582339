#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockOrderConfig.h"
#include "Application/Scripts/GameUnlocking/GameUnlockTriggersConfig.h"
#include "Engine/Services/Service.h"

#include <string>

namespace Corvalenta::Application
{
class IAnalyticsController;
class IRemoteConfigController;
class ISaveStateController;
class ITimeController;

// Chooses this player's order and triggers. Each has a key, taken from the remote values once and then kept, which is
// the label of an asset or else describes the configuration itself.
class GameUnlockConfigLoader final : public Service
{
public:
    GameUnlockConfigLoader(ISaveStateController& saveState,
                           IAddressableResourcesProvider<GameUnlockOrderConfig>& orders,
                           IAddressableResourcesProvider<GameUnlockTriggersConfig>& triggers,
                           IGameInfoProvider& gameInfoProvider, IRemoteConfigController& remoteConfig,
                           IAnalyticsController& analytics, ITimeController& time);

    // Without the games that are not there. The default order ends with those that it does not name.
    Task<std::optional<GameUnlockOrderConfig>> GetUnlockOrderConfig(CancellationToken ct);
    Task<std::optional<GameUnlockTriggersConfig>> GetUnlockTriggersConfig(CancellationToken ct);

private:
    std::string ChooseOrderKey();
    std::string ChooseTriggersKey();
    void StoreOrderKey(const std::string& key);

    ISaveStateController& _saveState;
    IAddressableResourcesProvider<GameUnlockOrderConfig>& _orders;
    IAddressableResourcesProvider<GameUnlockTriggersConfig>& _triggers;
    IGameInfoProvider& _gameInfoProvider;
    IRemoteConfigController& _remoteConfig;
    IAnalyticsController& _analytics;
    ITimeController& _time;
};
}
