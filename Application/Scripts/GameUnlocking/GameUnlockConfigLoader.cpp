/*
 * Picks one key for the unlock order and one for the triggers, then turns each key into a
 * configuration. A key passes from the saved state or the remote values through ChooseOrderKey or
 * ChooseTriggersKey into LoadConfig, which tries an asset, then a configuration built from the key
 * itself, then the default asset. Both configurations share this path, but only the order is
 * fetched again later and fitted to the games that exist. New keys are written through save-state
 * commands, and the record is read again afterwards.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockConfigLoader.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingCommands.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Core/Log.h"
#include "Utils/Options/Contains.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* DefaultKey = "default";

// One of the two configurations: its key in the remote values, and its names in the log.
struct Subject
{
    const char* RemoteKey;
    const char* Name;
    const char* NameInFailure;
    const char* NameInLastAttempt;
};
constexpr Subject Order{RemoteConfigKeys::GameUnlockOrder, "order", "config", "order"};
constexpr Subject Triggers{RemoteConfigKeys::GameUnlockTriggers, "triggers", "triggers", "trigger"};

// Always yields a key: without a remote value the result is the default one, which the callers
// treat exactly like a fetched key.
std::string FetchKey(const IRemoteConfigController& remoteConfig, const Subject& subject)
{
    if (const auto key = remoteConfig.GetStringValue(subject.RemoteKey))
    {
        LogInfo("GameUnlockingController: Got game unlock {} '{}' from remote config. Saving it to save state...",
                subject.Name, *key);
        return *key;
    }
    LogInfo("GameUnlockingController: Unable to get game unlock {} from remote config. Saving default key '{}'...",
            subject.Name, DefaultKey);
    return DefaultKey;
}

std::string FetchFirstKey(const IRemoteConfigController& remoteConfig, const Subject& subject)
{
    LogInfo("GameUnlockingController: No game unlock {} in save state. Attempting to set from remote config...",
            subject.Name);
    return FetchKey(remoteConfig, subject);
}

// Both callers store a key first if none was saved, so an empty value here means that the write
// did not reach the record.
std::string KeyInUse(const std::optional<std::string>& stored, const Subject& subject)
{
    if (!stored)
    {
        LogError("GameUnlockingController: Unable to get game unlock {} from save state. This should never "
                 "happen.Continuing with default key '{}'...",
                 subject.Name, DefaultKey);
        return DefaultKey;
    }
    LogInfo("GameUnlockingController: Got game unlock {} '{}' from save state.", subject.Name, *stored);
    return *stored;
}

// Tries three sources in turn: the asset at the key, `build` with the key, and the asset at the
// default key. If "a-b" is no asset, `build` gets "a-b"; if that gives nothing either, the default
// asset decides, and without it the result is empty. The key is taken by value, because the
// coroutine still reads it after a suspension, when a caller's string may be gone.
template <class Config, class Build>
Task<std::optional<Config>> LoadConfig(IAddressableResourcesProvider<Config>& provider, const Subject& subject,
                                       std::string key, Build build, CancellationToken ct)
{
    if (const Config* const asset = co_await provider.Get({key}, ct))
    {
        LogInfo("GameUnlockingController: Successfully loaded unlock {} config from key '{}'.", subject.Name, key);
        // Copies the asset, because GetUnlockOrderConfig edits its result and the loaded asset
        // must stay as it is.
        co_return *asset;
    }
    LogInfo("GameUnlockingController: No addressable asset could be loaded for '{}', attempting to generate config "
            "dynamically...",
            key);
    if (std::optional<Config> generated = build(key))
    {
        LogInfo("GameUnlockingController: Successfully generated unlock {} config from key '{}'.", subject.Name, key);
        co_return generated;
    }
    LogError("GameUnlockingController: Unable to get game unlocking {} from key '{}' via any method.",
             subject.NameInFailure, key);
    LogInfo("GameUnlockingController: Last attempt to load unlock {} config with default key '{}'...",
            subject.NameInLastAttempt, DefaultKey);
    const Config* const standard = co_await provider.Get({DefaultKey}, ct);
    co_return standard ? std::optional(*standard) : std::nullopt;
}
}

GameUnlockConfigLoader::GameUnlockConfigLoader(ISaveStateController& saveState,
                                               IAddressableResourcesProvider<GameUnlockOrderConfig>& orders,
                                               IAddressableResourcesProvider<GameUnlockTriggersConfig>& triggers,
                                               IGameInfoProvider& gameInfoProvider,
                                               IRemoteConfigController& remoteConfig, IAnalyticsController& analytics,
                                               ITimeController& time)
    : _saveState(saveState),
      _orders(orders),
      _triggers(triggers),
      _gameInfoProvider(gameInfoProvider),
      _remoteConfig(remoteConfig),
      _analytics(analytics),
      _time(time)
{
}

Task<std::optional<GameUnlockOrderConfig>> GameUnlockConfigLoader::GetUnlockOrderConfig(CancellationToken ct)
{
    const auto build = [this](std::string_view key)
    { return GameUnlockOrderBuilder::TryBuildUnlockOrderConfigFromKey(key, _gameInfoProvider); };
    // Kept beyond the load, because this key decides below whether missing games are added. If
    // LoadConfig falls back to the default asset, the key here is still the original one, and that
    // order is not completed.
    const std::string key = ChooseOrderKey();
    auto config = co_await LoadConfig(_orders, Order, key, build, ct);
    // An order that arrives empty is returned as it is, even with the default key. An order that
    // only becomes empty through the filter below goes on, and the default key then fills it.
    if (!config || config->UnlockOrder.empty())
    {
        co_return config;
    }
    std::erase_if(config->UnlockOrder, [this](const GameId& game) { return !_gameInfoProvider.GetGameInfo(game); });
    // An order that comes from the remote values may leave out games on purpose.
    if (key == DefaultKey)
    {
        // Listed games keep their places, and the others follow in the provider's sequence: an
        // order of B, A with the infos A, B, C becomes B, A, C.
        for (const IGameInfo* game : _gameInfoProvider.AllGameInfos())
        {
            if (!Utils::Contains(config->UnlockOrder, game->GetGameId()))
            {
                config->UnlockOrder.push_back(game->GetGameId());
            }
        }
    }
    co_return config;
}

Task<std::optional<GameUnlockTriggersConfig>> GameUnlockConfigLoader::GetUnlockTriggersConfig(CancellationToken ct)
{
    // This is no coroutine itself: the key is chosen, and saved if need be, during the call, and
    // the caller awaits the task of LoadConfig directly.
    return LoadConfig(_triggers, Triggers, ChooseTriggersKey(),
                      &GameUnlockTriggersBuilder::TryBuildUnlockTriggersConfigFromKey, std::move(ct));
}

std::string GameUnlockConfigLoader::ChooseOrderKey()
{
    // Must stay a reference: the code below relies on seeing the key and the time that
    // StoreOrderKey writes in between.
    const auto& record = _saveState.GetCurrentState().GameUnlockingSaveState;
    if (!record->GameUnlockOrderKey)
    {
        StoreOrderKey(FetchFirstKey(_remoteConfig, Order));
    }
    // A first key stored just above has a fresh time, so it is not fetched twice in one call. The
    // time moves only when a key is stored: a key saved on Monday at noon is compared with the
    // remote one in each call after Tuesday noon, until a different key replaces it and the wait
    // starts again.
    if (_time.UtcNow() - record->LastSuccesfulFetch > TimeSpan::FromDays(1))
    {
        LogInfo("GameUnlockingController: Attempting to update game unlock order from Remote configs...");
        if (const std::string key = FetchKey(_remoteConfig, Order); key != record->GameUnlockOrderKey)
        {
            StoreOrderKey(key);
            LogInfo("GameUnlockingController: Updating unlock order '{}' from remote config to save state.", key);
        }
    }
    return KeyInUse(record->GameUnlockOrderKey, Order);
}

// Saves the key together with the time from which ChooseOrderKey counts its one-day wait. The user
// property is set in the same place, so that analytics follows both a first key and a later
// change.
void GameUnlockConfigLoader::StoreOrderKey(const std::string& key)
{
    _saveState.ModifyState(SetFixedGameUnlockOrderSaveStateCommand{key, _time.UtcNow()});
    _analytics.SetUserProperty({UserProperties::GameUnlockOrder, key});
}

// Looks at the remote values only while no key is saved. Afterwards a changed remote key has no
// effect on this player, and the save-state command would refuse to replace the saved one as well.
std::string GameUnlockConfigLoader::ChooseTriggersKey()
{
    const auto& record = _saveState.GetCurrentState().GameUnlockingSaveState;
    if (!record->GameUnlockTriggersKey)
    {
        const std::string key = FetchFirstKey(_remoteConfig, Triggers);
        _saveState.ModifyState(SetFixedGameUnlockTriggersSaveStateCommand{key});
        _analytics.SetUserProperty({UserProperties::GameUnlockTriggers, key});
    }
    return KeyInUse(record->GameUnlockTriggersKey, Triggers);
}
}
