/*
 * Manages the player's boost tokens: spends them, adds rewards and free tutorial tokens, and
 * offers packs when there are too few. Changes go to the saved state as commands, and
 * `ReadCount()` then copies the saved count into `_tokensCount`, which the reports and the check
 * for enough tokens use. `Initialize()` must run before the other methods, since it makes the
 * first copy.
 */
#include "Application/Scripts/BoostTokens/BoostTokensController.h"

#include "Application/Scripts/BoostTokens/BoostTokensAnalyticsController.h"
#include "Application/Scripts/BoostTokens/BoostTokensCommands.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/BoostTokens/BoostTokensUpsell.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
BoostTokensController::BoostTokensController(ISaveStateController& saveState, IUIBlockerController& uiBlocker,
                                             BoostTokensUpsell& upsell, IUIController& ui, IRewardsController& rewards,
                                             BoostTokensAnalyticsController& analytics,
                                             ITweenedIconsController& tweenedIcons,
                                             BoostTokensRewardHandler::Factory rewardHandlers)
    : _saveState(saveState),
      _uiBlocker(uiBlocker),
      _upsell(upsell),
      _ui(ui),
      _rewards(rewards),
      _analytics(analytics),
      _tweenedIcons(tweenedIcons),
      _rewardHandlers(rewardHandlers)
{
}

void BoostTokensController::Initialize()
{
    ReadCount();
    _providerRegistration = _rewards.RegisterRewardHandlerProvider(*this);
    // This command can change the saved count without passing through the methods below, so the
    // copy is read again after it.
    _saveState.SubscribeToChanges<ConsolidateForSaveStateResetCommand>(this, &BoostTokensController::ReadCount);
}

Task<bool> BoostTokensController::TryUseTokens(int count, std::vector<SaveStateCommand> successCommands,
                                               Utils::BreadCrumb source, bool isForcedUsage, CancellationToken ct)
{
    if (count < 0)
    {
        LogError("BoostTokensController: Attempt to use a negative amount of ({}) tokens.", count);
        co_return false;
    }
    // The spending command refuses 0, so something that costs nothing runs its commands directly.
    // No event is raised and nothing is reported.
    if (count == 0)
    {
        for (const SaveStateCommand& command : successCommands)
        {
            _saveState.ModifyState(command);
        }
        co_return true;
    }
    if (isForcedUsage)
    {
        // Done before the paths divide, so that a use and an offer of packs both carry the mark.
        source = source.Append("f");
    }
    // Lasts until the coroutine ends, so it also covers the wait for the popup in `OfferPacks`.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    if (count <= _tokensCount)
    {
        Use(count, std::move(successCommands), source);
        co_return true;
    }
    co_await OfferPacks(count, source, ct);
    // False even after a purchase, because `successCommands` have not run.
    co_return false;
}

// This must not wait anywhere: then one write to the saved state holds the spent tokens, what they buy, and what the
// subscribers of `TokensUsed` add.
void BoostTokensController::Use(int count, std::vector<SaveStateCommand> successCommands,
                                const Utils::BreadCrumb& source)
{
    // Read before the commands run, so that the report names the game in which the tokens were
    // used, even if a follow-up command changes the current game.
    const std::optional<GameId> game = CurrentGame();
    _saveState.ModifyState(UseBoostTokensSaveStateCommand{count, std::move(successCommands)});
    // Comes before the event and the report, so that both see the reduced count: using 5 of 12
    // tokens reports a total of 7.
    ReadCount();
    _tokensUsed.Raise(count, source);
    constexpr bool hasTriggeredPurchase = false; // a player who has just bought tokens must start the use again
    _analytics.SendUseBoostTokens(game, count, _tokensCount, source, hasTriggeredPurchase);
}

Task<> BoostTokensController::OfferPacks(int wanted, Utils::BreadCrumb source, CancellationToken ct)
{
    // Kept for both reports, since the current game may change while the popup is open.
    const std::optional<GameId> game = CurrentGame();
    _analytics.SendUpsellBoostTokensOnUse(game, wanted, _tokensCount, source);
    co_await _upsell.Show(source.Append("no_tokens"), ct);
    // Picks up what was bought in the popup. With 5 wanted and 2 held, buying 10 gives 12 and
    // reports true; closing the popup without buying leaves 2 and reports false.
    ReadCount();
    _analytics.SendUpsellBoostTokensOnUseResult(game, wanted, _tokensCount, source, wanted <= _tokensCount);
}

Owned<RewardHandler> BoostTokensController::GetHandler(const IRewardConfig& rewardConfig)
{
    if (const auto* const tokens = dynamic_cast<const IBoostTokensRewardConfig*>(&rewardConfig))
    {
        return _rewardHandlers.Create(*tokens);
    }
    // An empty handler means that the reward is not one of boost tokens.
    return {};
}

void BoostTokensController::ClaimBoostTokenReward(const IBoostTokensRewardConfig& rewardConfig, std::string source,
                                                  float rewardMultiplier)
{
    _saveState.ModifyState(RewardBoostTokensSaveStateCommand{rewardConfig, rewardMultiplier});
    // Must stand between the command and the report, whose total includes the reward.
    ReadCount();
    _analytics.SendGetBoostTokens(CurrentGame(), rewardConfig.Amount(), _tokensCount, std::move(source));
}

bool BoostTokensController::HasReceivedFreeTutorialTokens() const
{
    const std::optional<GameId> game = CurrentGame();
    // Without a running game the answer is false, and `*game` is not evaluated.
    return game && _saveState.GetCurrentState().BoostTokens->HasReceivedFreeTutorialTokens(*game);
}

Task<bool> BoostTokensController::TryProvideFreeTutorialTokens(CancellationToken ct)
{
    const std::optional<GameId> game = CurrentGame();
    // `HasReceivedFreeTutorialTokens()` is also false without a game, so `game` needs its own
    // check before it is dereferenced below.
    if (!game || HasReceivedFreeTutorialTokens())
    {
        co_return false;
    }
    constexpr int amount = FreeTutorialTokensAmount;
    _saveState.ModifyState(ProvideFreeTutorialBoostTokensSaveStateCommand{*game, amount}, SerializationTime::Instant);
    // `_tokensCount` does not include the gift yet, so it is added for the report: with 4 shown,
    // the report says 7 while the counter stays at 4.
    _analytics.SendGetFreeTutorialTokens(*game, amount, Utils::AddSaturated(_tokensCount, amount));

    // The tokens are saved already. The counter must show them even if their screen is closed before the player takes
    // them.
    const Utils::Scope counted{[this] { ReadCount(); }};
    // `ICallbacks` is a private base, so the conversion must happen here, inside the class;
    // `std::make_shared` could not do it.
    ICallbacks& callbacks = *this;
    co_await _ui.AwaitUI(
        std::make_shared<BoostTokensFreeTutorialTokensUIHandle>(amount, _tweenedIcons, _freeTokensSourceKey, callbacks),
        ct);
    co_return true;
}

Task<> BoostTokensController::OnClaimFreeTokens(const TweenedIconsSourceKey& sourceKey, CancellationToken ct)
{
    // Lets the counter include the gift from the moment the icons start to fly.
    ReadCount();
    return _tweenedIcons.PlayAnimation(sourceKey, _targetKey, FreeTutorialTokensAmount, std::move(ct));
}

std::optional<GameId> BoostTokensController::CurrentGame() const
{
    return _saveState.GetCurrentState().GetCurrentGame();
}

void BoostTokensController::ReadCount()
{
    _tokensCount = _saveState.GetCurrentState().BoostTokens->TokenCount;
}
}
