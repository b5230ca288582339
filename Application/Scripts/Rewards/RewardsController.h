/*
 * Declares the service that gives rewards to the player, from finding a handler to showing the
 * reward. It has a factory for each kind of reward that it knows itself, and a list of providers
 * for further kinds. The handlers belong to whoever gets them from LoadRewardHandler or to the
 * running claim, not to this class.
 */
#pragma once

#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"

#include <vector>

namespace Corvalenta::Application
{
class ChestRewardHandler;
class CompositeRewardHandler;
class IChestRewardConfig;
class ICompositeRewardConfig;
class IItemRewardConfig;
class IPetRewardConfig;
class ISaveStateController;
class ISoftCurrencyRewardConfig;
class ITargetFrameRateController;
class IUIBlockerController;
class IUIController;
class ItemRewardHandler;
class PetRewardHandler;
class PossibleRewards;
class SoftCurrencyRewardHandler;

class RewardsController final : public Service, public IRewardsController
{
public:
    // A factory takes the config alone; the container supplies the handler's other constructor
    // arguments, such as the wallet for coins.
    template <class Handler, class Kind>
    using Handlers = Factory<Handler, const Kind&>;

    RewardsController(IUIBlockerController& blocker, Handlers<CompositeRewardHandler, ICompositeRewardConfig> bundles,
                      Handlers<ItemRewardHandler, IItemRewardConfig> items,
                      Handlers<PetRewardHandler, IPetRewardConfig> pets,
                      Handlers<SoftCurrencyRewardHandler, ISoftCurrencyRewardConfig> coins,
                      Handlers<ChestRewardHandler, IChestRewardConfig> chests, ISaveStateController& saveState,
                      ITargetFrameRateController& frameRates, IUIController& ui, PossibleRewards& possibleRewards);

    // The result is empty if nothing handles the config, and otherwise already loaded.
    Task<Owned<RewardHandler>> LoadRewardHandler(const IRewardConfig& rewardConfig, CancellationToken ct) override;
    // Expects a loaded handler, since it does not call Load. With an empty one, nothing is claimed
    // or shown.
    Task<> ClaimReward(Owned<RewardHandler> rewardHandler, std::string source,
                       std::vector<SaveStateCommand> claimCommands, CancellationToken ct) override;
    Task<> ClaimReward(const IRewardConfig& rewardConfig, std::string source,
                       std::vector<SaveStateCommand> claimCommands, CancellationToken ct) override;
    // Keep the returned Scope: the provider is asked until it ends, and must live until then.
    Utils::Scope RegisterRewardHandlerProvider(IHandlerProvider& provider) override;

private:
    Owned<RewardHandler> GetHandlerForConfig(const IRewardConfig& config) const;
    // Adds its input block here, because a block is named after the function that adds it.
    Task<> ClaimRewardWithLoadedHandler(Owned<RewardHandler> rewardHandler, std::string source,
                                        std::vector<SaveStateCommand> claimCommands, CancellationToken ct);
    // Adds no input block and no frame rate target; the callers hold both.
    Task<> ClaimLoadedHandler(Owned<RewardHandler> handler, std::string source,
                              std::vector<SaveStateCommand> claimCommands, CancellationToken ct);
    Utils::Scope AnnounceShowing();

    IUIBlockerController& _blocker;
    Handlers<CompositeRewardHandler, ICompositeRewardConfig> _bundles;
    Handlers<ItemRewardHandler, IItemRewardConfig> _items;
    Handlers<PetRewardHandler, IPetRewardConfig> _pets;
    Handlers<SoftCurrencyRewardHandler, ISoftCurrencyRewardConfig> _coins;
    Handlers<ChestRewardHandler, IChestRewardConfig> _chests;
    ISaveStateController& _saveState;
    ITargetFrameRateController& _frameRates;
    IUIController& _ui;
    PossibleRewards& _possibleRewards;
    // Not owned. The Scopes from RegisterRewardHandlerProvider remove the entries.
    std::vector<IHandlerProvider*> _handlerProviders;
    // 0 until a showing has been announced.
    int _lastShownId = 0;
};
}
