#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/BoostPass/IBoostPassStep.h"
#include "Engine/Services/Service.h"

#include <memory>
#include <vector>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class BoostPassAnalyticsController;
class IBoostTokensController;
class ISaveStateController;
class PossibleRewards;
struct BoostPassGainPointsCommand;
struct BoostPassSaveState;

// The player's progress in the current boost pass. Turns spent tokens into points, and follows every gain, purchase
// and completion that is saved, whichever feature makes it. Without a configuration there are no steps, but points are
// still saved.
class BoostPassProgress final : public Service, public IInitializable
{
public:
    using Steps = std::vector<std::shared_ptr<IBoostPassStep>>;

    BoostPassProgress(IAddressableResourcesProvider<BoostPassConfig>& configProvider,
                      BoostPassAnalyticsController& analytics, IBoostTokensController& boostTokens,
                      ISaveStateController& saveState, const PossibleRewards& possibleRewards);

    void Initialize() override;
    Task<> Setup(CancellationToken ct);

    const ReadOnlyProperty<int>& Points() const { return _currentPoints; }
    const ReadOnlyProperty<BoostPassPurchaseTier>& Tier() const { return _currentPurchaseTier; }
    const ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>>& CurrentStep() const { return _currentStep; }
    const ReadOnlyProperty<int>& ClaimableRewardsCount() const { return _claimableRewardsCount; }
    // Updates `CurrentStep` and `ClaimableRewardsCount`. This does not happen by itself when a reward is claimed: the
    // claiming code calls it after the reward has been shown, so that counters on screens change only then.
    void UpdateStatus();

    bool HasConfig() const { return _config != nullptr; }
    const BoostPassSaveState& Record() const;
    int PassIndex() const;
    // The steps of the current pass. A premium reward that the player owns by now, and has not claimed here, is
    // replaced by another one. The rewards are assets, and outlive the returned steps.
    std::vector<BoostPassRewardStepConfig> StepConfigs() const;
    // Makes new step objects, which show what has been claimed up to now.
    Steps BuildSteps() const;
    int CompletedStepsCount() const;
    bool IsFirstRewardTutorialRequired() const;
    // True if no reward is left that the player's tier allows. False for a pass without steps.
    bool HasClaimedEverything() const;

private:
    void OnTokensUsed(int count, const Utils::BreadCrumb& source);
    void OnPointsGained(const BoostPassGainPointsCommand& gain);
    void ReadTier();
    void BeginPass();

    IAddressableResourcesProvider<BoostPassConfig>& _configProvider;
    BoostPassAnalyticsController& _analytics;
    IBoostTokensController& _boostTokens;
    ISaveStateController& _saveState;
    const PossibleRewards& _possibleRewards;

    const BoostPassConfig* _config = nullptr;
    Property<std::shared_ptr<const IBoostPassStep>> _currentStep;
    Property<BoostPassPurchaseTier> _currentPurchaseTier{BoostPassPurchaseTier::Free};
    Property<int> _currentPoints;
    Property<int> _claimableRewardsCount;
};
}
