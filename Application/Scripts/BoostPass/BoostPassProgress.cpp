/*
 * Works out where the player stands in the current pass from the saved record and the
 * configuration, and publishes it as properties. Used boost tokens become a command that adds
 * points; the save state then calls the subscribers, which refresh the properties and report the
 * gain. `Initialize` sets up these subscriptions, and `Setup` loads the configuration, without
 * which there are no steps. Steps are not kept as a list but built anew whenever they are needed.
 */
#include "Application/Scripts/BoostPass/BoostPassProgress.h"

#include "Application/Scripts/BoostPass/BoostPassAnalyticsController.h"
#include "Application/Scripts/BoostPass/BoostPassCommands.h"
#include "Application/Scripts/BoostPass/BoostPassStep.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Counts those of the step's two rewards that `tier` allows and that are not claimed, even if the step is not reached
// yet.
int CountUnclaimed(const IBoostPassStep& step, BoostPassPurchaseTier tier)
{
    const bool isFreeOpen = !step.IsFreeTierClaimed().Get();
    const bool isPremiumOpen = !step.IsPremiumTierClaimed().Get() && !step.IsPurchaseRequired(tier);
    return int{isFreeOpen} + int{isPremiumOpen};
}
}

BoostPassProgress::BoostPassProgress(IAddressableResourcesProvider<BoostPassConfig>& configProvider,
                                     BoostPassAnalyticsController& analytics, IBoostTokensController& boostTokens,
                                     ISaveStateController& saveState, const PossibleRewards& possibleRewards)
    : _configProvider(configProvider),
      _analytics(analytics),
      _boostTokens(boostTokens),
      _saveState(saveState),
      _possibleRewards(possibleRewards)
{
}

void BoostPassProgress::Initialize()
{
    _currentPoints = Record().Points;
    _currentPurchaseTier = Record().GetPurchaseTier();

    _boostTokens.TokensUsed().Subscribe(this, &BoostPassProgress::OnTokensUsed);
    // Subscribers are called in this order, and the ones below need the new points.
    _saveState.SubscribeToChanges<BoostPassSaveState>(this, [this] { _currentPoints = Record().Points; });
    _saveState.SubscribeToChanges<BoostPassGainPointsCommand>(this, &BoostPassProgress::OnPointsGained);
    // A new tier can open rewards of steps that were completed long ago, so they have to be
    // counted again.
    _saveState.SubscribeToChanges<BoostPassUnlockPremiumTierCommand>(this, &BoostPassProgress::ReadTier);
    _saveState.SubscribeToChanges<BoostPassCompleteCommand>(this, &BoostPassProgress::BeginPass);
}

Task<> BoostPassProgress::Setup(CancellationToken ct)
{
    _config = co_await _configProvider.Get(ct);
    // Anything worked out before the configuration arrived was based on an empty list of steps, so
    // it is done again here.
    BeginPass();
}

void BoostPassProgress::BeginPass()
{
    // The command that completes a pass also leads here. An empty list is an error only once the
    // configuration is loaded.
    if (_config && StepConfigs().empty())
    {
        LogError("BoostPassController: The configuration has no steps for the pass with index {}.", PassIndex());
    }
    ReadTier();
}

void BoostPassProgress::ReadTier()
{
    _currentPurchaseTier = Record().GetPurchaseTier();
    UpdateStatus();
}

void BoostPassProgress::OnTokensUsed(int count, const Utils::BreadCrumb& source)
{
    // The points are not added here. The command changes the record, and the subscribers take it
    // from there.
    _saveState.ModifyState(BoostPassGainPointsCommand{count, _saveState.GetCurrentState().GetCurrentGame(), source});
}

// `_currentPoints` already includes the gain, while `_currentStep` is still the step from before
// it. With steps that end at 100, 250 and 400 points, going from 80 to 260 reports the first step,
// and `UpdateStatus` then makes the third one current. If the step is not completed, neither the
// current step nor the claimable rewards can have changed.
void BoostPassProgress::OnPointsGained(const BoostPassGainPointsCommand& gain)
{
    _analytics.SendPointsGained(PassIndex(), gain.Points, gain.Game, gain.Source);
    // A gain that completes several steps reports only the first of them. Once the pass is finished, its last step
    // stays the current one and is reported with every gain.
    if (const auto step = _currentStep.Get(); step && step->IsCompletedAt(_currentPoints))
    {
        _analytics.SendStepComplete(PassIndex(), gain.Game, gain.Source, *step);
        UpdateStatus();
    }
}

// The current step is the first one that is not completed, or the last one if all are, or null
// without steps. With steps that end at 100, 250 and 400 points, 260 points, no paid tier and
// nothing claimed, the third step is current and two rewards are claimable.
void BoostPassProgress::UpdateStatus()
{
    std::shared_ptr<const IBoostPassStep> current;
    int claimable = 0;
    for (const auto& step : BuildSteps())
    {
        current = step;
        if (!step->IsCompletedAt(_currentPoints))
        {
            break;
        }
        claimable += CountUnclaimed(*step, _currentPurchaseTier);
    }
    // Both properties are set after the loop, so that their watchers don't see values from halfway
    // through.
    _currentStep = std::move(current);
    _claimableRewardsCount = claimable;
}

const BoostPassSaveState& BoostPassProgress::Record() const
{
    return *_saveState.GetCurrentState().BoostPass;
}

int BoostPassProgress::PassIndex() const
{
    return Record().CompletedPassesCount;
}

// Returns a copy, so that replacing rewards leaves the shared configuration untouched. With three
// passes configured, the indexes 0 to 2 have their own steps and 3 and above use those of index 2.
std::vector<BoostPassRewardStepConfig> BoostPassProgress::StepConfigs() const
{
    if (!_config || _config->RewardConfigs().empty())
    {
        return {};
    }
    const auto& passes = _config->RewardConfigs();
    auto steps = passes[std::min(static_cast<std::size_t>(PassIndex()), passes.size() - 1)]->RewardSteps();
    for (int i = 0; i < std::ssize(steps); ++i)
    {
        // A claimed reward stays as it is: the player owns it by now, and a replacement would show
        // something that was not given.
        if (!Record().IsPremiumTierRewardClaimed(i))
        {
            steps[i].ReplacePremiumTierReward(*_possibleRewards.UnlessOwned(&steps[i].PremiumTierReward()));
        }
    }
    return steps;
}

BoostPassProgress::Steps BoostPassProgress::BuildSteps() const
{
    const BoostPassSaveState& record = Record();
    Steps steps;
    int total = 0;
    for (const BoostPassRewardStepConfig& config : StepConfigs())
    {
        const int index = static_cast<int>(steps.size());
        // The configuration gives the points of each step by itself, whereas a step needs the
        // total from the start of the pass: 100, 150 and 150 become 100, 250 and 400. A sum that
        // wrapped round would make late steps look completed.
        total = Utils::AddSaturated(total, config.RequiredPoints());
        steps.push_back(std::make_shared<BoostPassStep>(index, total, config, record.IsFreeTierRewardClaimed(index),
                                                        record.IsPremiumTierRewardClaimed(index)));
    }
    return steps;
}

int BoostPassProgress::CompletedStepsCount() const
{
    return static_cast<int>(
        std::ranges::count_if(BuildSteps(), [this](const auto& step) { return step->IsCompletedAt(_currentPoints); }));
}

bool BoostPassProgress::IsFirstRewardTutorialRequired() const
{
    // The tutorial belongs to the very first pass, and claiming its first free reward ends it for
    // good.
    if (!_saveState.GetCurrentState().BoostPass.Exists() || PassIndex() > 0 || Record().IsFreeTierRewardClaimed(0))
    {
        return false;
    }
    const Steps steps = BuildSteps();
    return !steps.empty() && steps.front()->IsCompletedAt(_currentPoints);
}

// `CountUnclaimed` doesn't ask whether a step is reached, so an open reward further on also makes
// this false. The check for an empty list matters, because `all_of` is true for one, and a pass
// without steps would then count as finished.
bool BoostPassProgress::HasClaimedEverything() const
{
    const Steps steps = BuildSteps();
    const auto isDone = [this](const auto& step) { return CountUnclaimed(*step, _currentPurchaseTier) == 0; };
    return !steps.empty() && std::ranges::all_of(steps, isDone);
}
}
