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

// Chooses the order in which games open for this player, and the triggers that open them. Each of the two has a key,
// which comes from the remote values and is saved. The key of the triggers never changes afterwards; that of the order
// may, but not within a day after it was saved. A key is either the label of an asset, or describes the configuration
// itself.
class GameUnlockConfigLoader final : public Service
{
public:
    GameUnlockConfigLoader(ISaveStateController& saveState,
                           IAddressableResourcesProvider<GameUnlockOrderConfig>& orders,
                           IAddressableResourcesProvider<GameUnlockTriggersConfig>& triggers,
                           IGameInfoProvider& gameInfoProvider, IRemoteConfigController& remoteConfig,
                           IAnalyticsController& analytics, ITimeController& time);

    // Leaves out games that do not exist. If the key is "default", games that the order does not list are added at its
    // end.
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
