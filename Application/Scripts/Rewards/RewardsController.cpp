/*
 * Turns the config of a reward into a handler and takes it through its steps: find, load, claim,
 * save, show. LoadRewardHandler does the first two and ClaimLoadedHandler the rest. Both
 * ClaimReward overloads end in the latter, but the one for a config also loads, under the same
 * input block. Kinds that are not tested for here come from the registered providers. The list of
 * these and the id of the last showing are the only state that changes.
 */
#include "Application/Scripts/Rewards/RewardsController.h"

#include "Application/Scripts/Rewards/ChestReward.h"
#include "Application/Scripts/Rewards/CompositeReward.h"
#include "Application/Scripts/Rewards/ItemReward.h"
#include "Application/Scripts/Rewards/PetReward.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/Rewards/RewardShownQuery.h"
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Ref.h"

#include <algorithm>
#include <typeinfo>

namespace Corvalenta::Application
{
RewardsController::RewardsController(IUIBlockerController& blocker,
                                     Handlers<CompositeRewardHandler, ICompositeRewardConfig> bundles,
                                     Handlers<ItemRewardHandler, IItemRewardConfig> items,
                                     Handlers<PetRewardHandler, IPetRewardConfig> pets,
                                     Handlers<SoftCurrencyRewardHandler, ISoftCurrencyRewardConfig> coins,
                                     Handlers<ChestRewardHandler, IChestRewardConfig> chests,
                                     ISaveStateController& saveState, ITargetFrameRateController& frameRates,
                                     IUIController& ui, PossibleRewards& possibleRewards)
    : _blocker(blocker),
      _bundles(bundles),
      _items(items),
      _pets(pets),
      _coins(coins),
      _chests(chests),
      _saveState(saveState),
      _frameRates(frameRates),
      _ui(ui),
      _possibleRewards(possibleRewards)
{
}

Task<Owned<RewardHandler>> RewardsController::LoadRewardHandler(const IRewardConfig& rewardConfig, CancellationToken ct)
{
    Owned<RewardHandler> handler = GetHandlerForConfig(rewardConfig);
    if (handler)
    {
        // Held before the first wait, so that the promise also covers the time of loading.
        handler->Hold(_possibleRewards.Promise(rewardConfig));
        // The handler gets a callback and not a Scope, because the showing begins later than the
        // load. The Scope that the callback returns tells the screens when the showing has ended.
        handler->WhileShown([this] { return AnnounceShowing(); });
        co_await handler->Load(ct);
    }
    co_return std::move(handler);
}

Owned<RewardHandler> RewardsController::GetHandlerForConfig(const IRewardConfig& config) const
{
    // The order matters if a config implements several of these interfaces: the first match
    // decides. Providers come last, so they cannot replace the handler of a kind that is tested
    // for here.
    if (const auto* const bundle = dynamic_cast<const ICompositeRewardConfig*>(&config))
    {
        return _bundles.Create(*bundle);
    }
    if (const auto* const item = dynamic_cast<const IItemRewardConfig*>(&config))
    {
        return _items.Create(*item);
    }
    if (const auto* const pet = dynamic_cast<const IPetRewardConfig*>(&config))
    {
        return _pets.Create(*pet);
    }
    if (const auto* const coins = dynamic_cast<const ISoftCurrencyRewardConfig*>(&config))
    {
        return _coins.Create(*coins);
    }
    if (const auto* const chest = dynamic_cast<const IChestRewardConfig*>(&config))
    {
        return _chests.Create(*chest);
    }
    // Asked in the order of registration. A provider answers with an empty handler for a config it
    // does not know, and the search goes on.
    for (IHandlerProvider* provider : _handlerProviders)
    {
        if (Owned<RewardHandler> handler = provider->GetHandler(config))
        {
            return handler;
        }
    }
    // typeid looks at the object behind the reference, so the log names the config's actual class
    // and not the interface.
    LogWarning("No reward handler was found for {}", Corvalenta::Detail::ReadableTypeName(typeid(config)));
    return {};
}

Task<> RewardsController::ClaimReward(const IRewardConfig& rewardConfig, std::string source,
                                      std::vector<SaveStateCommand> claimCommands, CancellationToken ct)
{
    // Both locals live until the coroutine ends, so input stays blocked and the frame rate high
    // during the load, the claim and the show.
    const auto block = _blocker.AddUIBlock(UIBlockType::Blocked);
    const auto fluent = _frameRates.AddTarget(FrameRate::High);
    Owned<RewardHandler> handler = co_await LoadRewardHandler(rewardConfig, ct);
    co_await ClaimLoadedHandler(std::move(handler), std::move(source), std::move(claimCommands), ct);
}

Task<> RewardsController::ClaimReward(Owned<RewardHandler> rewardHandler, std::string source,
                                      std::vector<SaveStateCommand> claimCommands, CancellationToken ct)
{
    return ClaimRewardWithLoadedHandler(std::move(rewardHandler), std::move(source), std::move(claimCommands),
                                        std::move(ct));
}

Task<> RewardsController::ClaimRewardWithLoadedHandler(Owned<RewardHandler> rewardHandler, std::string source,
                                                       std::vector<SaveStateCommand> claimCommands,
                                                       CancellationToken ct)
{
    const auto block = _blocker.AddUIBlock(UIBlockType::Blocked);
    const auto fluent = _frameRates.AddTarget(FrameRate::High);
    co_await ClaimLoadedHandler(std::move(rewardHandler), std::move(source), std::move(claimCommands), ct);
}

Task<> RewardsController::ClaimLoadedHandler(Owned<RewardHandler> handler, std::string source,
                                             std::vector<SaveStateCommand> claimCommands, CancellationToken ct)
{
    // Returns before the commands run: if no handler was found, none of `claimCommands` takes
    // effect either.
    if (!handler)
    {
        co_return;
    }
    // There is no wait between the claim and these commands. The reward and what it was given for are therefore saved
    // in one write.
    handler->Claim(source);
    for (const SaveStateCommand& command : claimCommands)
    {
        _saveState.ModifyState(command);
    }
    // The claim has already been made here, so a cancelled show does not undo it.
    co_await handler->Show(ct);
}

Utils::Scope RewardsController::AnnounceShowing()
{
    // Counts from 1. Showings can nest, because a rolled reward has a handler of its own with this
    // callback: 1 begins, 2 begins, 2 ends, 1 ends. The id tells a screen which one has ended.
    const int id = ++_lastShownId;
    _ui.SendQuery(RewardShownQuery{.Id = id, .IsShown = true});
    // A handler may outlive this controller when the application ends.
    return Utils::Scope{[self = Ref{*this}, id]
                        {
                            if (self)
                            {
                                self->_ui.SendQuery(RewardShownQuery{.Id = id, .IsShown = false});
                            }
                        }};
}

Utils::Scope RewardsController::RegisterRewardHandlerProvider(IHandlerProvider& provider)
{
    _handlerProviders.push_back(&provider);
    return Utils::Scope{[self = Ref{*this}, &provider]
                        {
                            if (self)
                            {
                                // If a provider was registered twice, this removes one entry and
                                // leaves the other to its own Scope.
                                self->_handlerProviders.erase(std::ranges::find(self->_handlerProviders, &provider));
                            }
                        }};
}
}
