/*
 * Shows interstitial advertisements and records what the rules for them need. After the setup, a
 * background loop waits for one cycle, then until no block or screen stands in the way, and then
 * checks the rules. A game can also ask for an advertisement in a break. Both ways go through the
 * same check and afterwards call the registered handlers. Events from advertisements, purchases,
 * boost tokens, premium currency and focus are saved as times and counts. `Initialize` subscribes
 * to them, while `Setup` loads the configuration and then starts the loop.
 */
#include "Application/Scripts/InterstitialAds/InterstitialAdsController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsCommands.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsConfig.h"
#include "Application/Scripts/InterstitialAds/RemoveAdsReward.h"
#include "Application/Scripts/PremiumCurrency/RemovePremiumCurrencyCommand.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Content/Assets.h"
#include "Engine/Tasks/ToItsEnd.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Standstill.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* ConfigKey = "Application/Interstitials/InterstitialAdsConfig";
constexpr double SecondsBetweenLooks = 0.1;

// Handles every product of the shop, in addition to the product's own handler. Gives the player nothing, but saves the
// time of the purchase.
class RecordIAPTimeRewardHandler final : public RewardHandler
{
public:
    RecordIAPTimeRewardHandler(ITimeController& time, ISaveStateController& saveState)
        : _time(time), _saveState(saveState)
    {
    }

private:
    void ClaimReward(const std::string& source) override
    {
        _saveState.ModifyState(RecordLastIAPTimeForInterstitials{_time.UtcNow()});
    }

    ITimeController& _time;
    ISaveStateController& _saveState;
};
}

InterstitialAdsController::InterstitialAdsController(IAdsController& ads, IAnalyticsController& analytics,
                                                     ITimeController& time, ISaveStateController& saveState,
                                                     IUIBlockerController& uiBlocker, IUIController& ui,
                                                     CancellationToken cancellationToken, IRewardsController& rewards,
                                                     IRemoteConfigController& remoteConfig, IShopController& shop,
                                                     IBoostTokensController& boostTokens,
                                                     IApplicationPauseController& pause)
    : _ads(ads),
      _analytics(analytics),
      _time(time),
      _saveState(saveState),
      _uiBlocker(uiBlocker),
      _ui(ui),
      _cancellationToken(std::move(cancellationToken)),
      _rewards(rewards),
      _remoteConfig(remoteConfig),
      _shop(shop),
      _boostTokens(boostTokens),
      _pause(pause)
{
}

void InterstitialAdsController::Initialize()
{
    _ads.OnRewardedAdWatched().Subscribe(this, &InterstitialAdsController::HandleRewardedAdWatched);
    _ads.OnInterstitialAdWatched().Subscribe(this, &InterstitialAdsController::HandleInterstitialAdWatched);
    _rewardRegistration = _rewards.RegisterRewardHandlerProvider(*this);
    _shop.RegisterRewardHandler(*this);

    _boostTokens.TokensUsed().Subscribe(
        this, [this] { _saveState.ModifyState(RecordLastBoostTokenUsedTimeForInterstitials{_time.UtcNow()}); });
    // The handler saves a command of another type than the one it listens to, so it does not set
    // itself off.
    _saveState.SubscribeToChanges<RemovePremiumCurrencyCommand>(
        this, [this] { _saveState.ModifyState(RecordLastPremiumCurrencyUsedTimeForInterstitials{_time.UtcNow()}); });
    // Makes sure that the saved record has been read. Commands are refused before that, and the subscription below runs
    // one at once.
    _saveState.GetCurrentState();
    _pause.IsFocused().Subscribe(this,
                                 [this](bool isFocused)
                                 {
                                     // The loss of focus is not saved. If the application is
                                     // focused when this is subscribed, its start is saved as a
                                     // return too.
                                     if (isFocused)
                                     {
                                         _saveState.ModifyState(SetFocusReturnedTimeCommand{_time.UtcNow()});
                                     }
                                 });
}

void InterstitialAdsController::Dispose()
{
    _shop.UnregisterRewardHandler(*this);
    _rewardRegistration.End();
}

// Finishes once the loop has been started, and the loop runs on under the service's own token
// instead of `ct`. Each call starts another loop, so this must be called once.
Task<> InterstitialAdsController::Setup(CancellationToken ct)
{
    // If the configuration is missing, no interstitial advertisement is ever shown.
    _config = co_await Assets::Current().Load<InterstitialAdsConfig>(ConfigKey);
    // A missing remote value counts as not disabled.
    const bool isDisabled = _remoteConfig.GetBooleanValue(RemoteConfigKeys::InterstitialsDisabled).value_or(false);
    _analytics.SetUserProperty({UserProperties::InterstitialsState, isDisabled ? "disabled" : "enabled"});
    _areInterstitialsAllowedByRemoteConfig.Set(!isDisabled);
    ProcessInterstitials(_cancellationToken).Forget();
}

Task<> InterstitialAdsController::ProcessInterstitials(CancellationToken ct)
{
    while (true)
    {
        // Without a configuration the loop looks once a second, but the check below then refuses
        // each time.
        const int cycle = _config ? _config->AdRuleCycleInSeconds : 1;
        if (cycle > 0)
        {
            co_await Delay(cycle);
        }
        else
        {
            // A cycle of 0 or less still has to wait for a frame. Otherwise the loop could run on
            // without giving control back.
            co_await NextFrame();
        }
        // The cycle does not start again after a block. If one ends 40 seconds later, the rules
        // are checked within about 0.1 seconds rather than after another 10.
        while (AreAdsBlockedByUIOrBlocks())
        {
            co_await Delay(SecondsBetweenLooks);
        }
        if (co_await ProcessAdRulesAndPlayAds(/*checksUI=*/true, ct))
        {
            co_await CallWatchedHandlers(ct);
        }
    }
}

// The newest entry decides. While entry 1 allows advertisements and the newer entry 2 blocks them,
// they are blocked, and when 2 ends, 1 counts again. An empty list blocks as well, and has to be
// tested before `back`.
bool InterstitialAdsController::AreAdsBlockedByUIOrBlocks() const
{
    return _adBlocks.empty() || _adBlocks.back().Type != InterstitialAdBlockType::FreelyAllowed ||
           _uiBlocker.CurrentBlockType() != UIBlockType::None || _ui.HasBlockingUIRoots();
}

// If `checksUI` is false, the blocks are left out as well as the screens. A bypass skips the rules
// alone: a loaded configuration, a preloaded advertisement and the remote permission are still
// needed.
Task<bool> InterstitialAdsController::ProcessAdRulesAndPlayAds(bool checksUI, CancellationToken ct)
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    if (!_config || !_ads.HasPreloadedInterstitialAd() || (checksUI && AreAdsBlockedByUIOrBlocks()) ||
        !_areInterstitialsAllowedByRemoteConfig ||
        (!_areRulesBypassed && ProcessRules(_config->Rules, state, _time) != RuleResponse::Allow))
    {
        co_return false;
    }
    co_return co_await _ads.ShowPreloadedInterstitialAd(state.CurrentGame.value_or("<none>"), ct);
}

// Works on a copy of the list. If handler 1 removes 2 and adds 4, then 1 and 3 run now, and 4
// waits for the next advertisement.
Task<> InterstitialAdsController::CallWatchedHandlers(CancellationToken ct)
{
    // Handlers may be added or removed while one of them is awaited.
    for (const WatchedHandler& handler : std::vector(_watchedHandlers))
    {
        if (std::ranges::find(_watchedHandlers, handler.Id, &WatchedHandler::Id) != _watchedHandlers.end())
        {
            co_await handler.Handle(ct);
        }
    }
}

Task<bool> InterstitialAdsController::TryShowAdIfRulesAllow(CancellationToken ct, std::source_location place)
{
    // Comes before the permission, so that this call does not let in advertisements while the play
    // is hidden.
    co_await Standstill::WaitForEnd();
    // Lets advertisements also come by themselves during the break. The one below does not need this permission.
    const Utils::Scope allowed = AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed, place);
    // An advertisement that was started cannot be stopped, so even a cancelled caller waits for its end.
    const bool isWatched = co_await ToItsEnd(ProcessAdRulesAndPlayAds(/*checksUI=*/false, _cancellationToken));
    if (isWatched)
    {
        // This wait ends when the caller is cancelled. Otherwise a game that the player has left would stay below the
        // next one until he closes the offer that may follow the advertisement.
        co_await CallWatchedHandlers(_cancellationToken);
    }
    // A cancelled caller gets the exception instead of the result, even if an advertisement was
    // watched to its end.
    ct.ThrowIfCancelled();
    co_return isWatched;
}

Utils::Scope InterstitialAdsController::AddInterstitialAdBlock(InterstitialAdBlockType type, std::source_location place)
{
    // Blocks and handlers share one counter. Scopes remove their entry by this number and not by
    // position, so they may end in any order.
    const int id = ++_lastId;
    _adBlocks.push_back({id, type});
    // Holds the controller by `Ref`, so a scope that outlives the controller does nothing.
    return Utils::Scope{[controller = Ref(*this), id]
                        {
                            if (controller)
                            {
                                std::erase_if(controller->_adBlocks, [id](const AdBlock& b) { return b.Id == id; });
                            }
                        }};
}

Utils::Scope InterstitialAdsController::RegisterInterstitialAdWatchedHandler(AdWatchedHandler handler)
{
    const int id = ++_lastId;
    _watchedHandlers.push_back({id, std::move(handler)});
    return Utils::Scope{[controller = Ref(*this), id]
                        {
                            if (controller)
                            {
                                std::erase_if(controller->_watchedHandlers,
                                              [id](const WatchedHandler& h) { return h.Id == id; });
                            }
                        }};
}

// A game's day starts when the game is first started on a date, not at midnight.
void InterstitialAdsController::NewGameStarted()
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    const auto game = state.GetCurrentGame();
    if (!game)
    {
        return;
    }
    // In UTC the date would change at another hour than the player's midnight.
    const DateTime now = _time.LocalNow();
    const auto* const record = state.InterstitialAds->FindGame(*game);
    // A game started at 23:50 and played past midnight keeps its counts until it is started again.
    // The dates are compared only for inequality, so a clock set back to an earlier date also
    // begins a new day.
    if (!record || record->FirstStartLocalToday.Date() != now.Date())
    {
        _saveState.ModifyState(SetAdDayForGameCommand{*game, now});
    }
}

// Without a current game nothing is saved, not even the total. A watched advertisement adds to two
// counts: the game's daily one and the total over all games.
void InterstitialAdsController::HandleInterstitialAdWatched(bool isWatched)
{
    if (const auto game = _saveState.GetCurrentState().GetCurrentGame(); isWatched && game)
    {
        _saveState.ModifyState(SetInterstitialAdWatchForGameCommand{*game, _time.UtcNow()});
        _saveState.ModifyState(IncrementAdViewsSaveStateCommand{});
    }
}

// Adds to the game's daily rewarded count, but not to the total of interstitials.
void InterstitialAdsController::HandleRewardedAdWatched(bool isWatched)
{
    if (const auto game = _saveState.GetCurrentState().GetCurrentGame(); isWatched && game)
    {
        _saveState.ModifyState(SetRewardedAdWatchForGameCommand{*game, _time.UtcNow()});
    }
}

Owned<RewardHandler> InterstitialAdsController::GetHandler(const IRewardConfig& rewardConfig)
{
    return dynamic_cast<const IRemoveAdsRewardConfig*>(&rewardConfig)
               ? Owned<RewardHandler>(MakeOwned<RemoveAdsRewardHandler>(_saveState))
               : Owned<RewardHandler>();
}

// Gives the same kind of handler for each product, and loads it before handing it over.
Task<Owned<RewardHandler>> InterstitialAdsController::Handle(const IShopProductConfig& product, CancellationToken ct)
{
    Owned<RewardHandler> handler = MakeOwned<RecordIAPTimeRewardHandler>(_time, _saveState);
    co_await handler->Load(ct);
    co_return handler;
}
}
