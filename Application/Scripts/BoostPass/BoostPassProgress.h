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

// Where the player stands in the pass. Turns spent tokens into points, and follows the commands on the pass's record,
// whoever gives them. Without a configuration there are no steps, but points are still saved.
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
    // Finds the current step and counts what can be claimed. Claims leave this to their maker, so that a counter
    // changes when the reward has been shown.
    void UpdateStatus();

    bool HasConfig() const { return _config != nullptr; }
    const BoostPassSaveState& Record() const;
    int PassIndex() const;
    // Of the current pass, with other premium rewards in the place of those that the player owns by now.
    std::vector<BoostPassRewardStepConfig> StepConfigs() const;
    // New objects with the claims of this moment.
    Steps BuildSteps() const;
    int CompletedStepsCount() const;
    bool IsFirstRewardTutorialRequired() const;
    // All that the player's tier allows. Never true of a pass without steps.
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
