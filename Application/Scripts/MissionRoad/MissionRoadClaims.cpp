/*
 * Carries out the player's actions on the road's screen. Single claims and claim-all both filter
 * through UnrequestedRewards and meet in Claim, which hands the reward and the commands that
 * record it to the rewards controller. A tap on a locked tier opens the purchase prompt instead,
 * and the buttons of screen and prompt all end in PurchaseTier. Screen callbacks that return
 * nothing start their tasks with the application's token and do not wait for them.
 */
#include "Application/Scripts/MissionRoad/MissionRoadClaims.h"

#include "Application/Scripts/MissionRoad/MissionRoadAnalyticsController.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/MergedRewardCollection.h"
#include "Application/Scripts/Rewards/RewardConfigExtensions.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <iterator>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* RewardSource = "mission_road";

// Null if the tier has no reward. Both claim paths drop such places before they dereference the
// result.
const IRewardConfig* RewardAt(const MissionRoadPlace& place)
{
    return place.Step->Config().Reward(place.Tier);
}

// Places match by step object and tier, so a step of an earlier road does not match one with the
// same index on this road.
bool Contains(const std::vector<MissionRoadPlace>& places, const MissionRoadPlace& place)
{
    return std::ranges::find(places, place) != places.end();
}
}

MissionRoadClaims::MissionRoadClaims(CurrentMissionRoad& road, MissionRoadAnalyticsController& analytics,
                                     ISaveStateController& saveState, IRewardsController& rewards, IUIController& ui,
                                     IUIBlockerController& uiBlocker, CancellationToken applicationToken)
    : _road(road),
      _analytics(analytics),
      _saveState(saveState),
      _rewards(rewards),
      _ui(ui),
      _uiBlocker(uiBlocker),
      _applicationToken(std::move(applicationToken))
{
}

void MissionRoadClaims::OnRewardClaim(std::shared_ptr<const IMissionRoadStep> step, MissionRoadTier tier)
{
    // This test must come before IsUnlocked, because ByTier treats any value other than Low and
    // Mid as High.
    if (std::ranges::find(MissionRoadTiers, tier) == MissionRoadTiers.end())
    {
        LogWarning("MissionRoadController: Tried to claim reward with invalid tier. Ignoring.");
    }
    else if (_road.IsUnlocked(tier))
    {
        ClaimReward({std::move(step), tier}, _applicationToken).Forget();
    }
    else
    {
        ShowPurchasePrompt({std::move(step), tier}, _applicationToken).Forget();
    }
}

void MissionRoadClaims::OnClaimAllRewards()
{
    ClaimAllRewards(_applicationToken).Forget();
}

// Of 4 claimable places, one without a reward and one already being claimed are dropped, which
// leaves 2.
std::vector<MissionRoadPlace> MissionRoadClaims::UnrequestedRewards() const
{
    std::vector<MissionRoadPlace> places = _road.ClaimableRewards();
    std::erase_if(places, [this](const auto& place) { return !RewardAt(place) || Contains(_beingClaimed, place); });
    return places;
}

Task<> MissionRoadClaims::ClaimReward(MissionRoadPlace place, CancellationToken ct)
{
    // One lookup rejects a step that is incomplete, already claimed, being claimed or no longer on
    // the road.
    if (Contains(UnrequestedRewards(), place))
    {
        _analytics.SendClaimReward(*place.Step, place.Tier);
        co_await Claim(*RewardAt(place), {place}, ct);
    }
}

Task<> MissionRoadClaims::ClaimAllRewards(CancellationToken ct)
{
    const std::vector<MissionRoadPlace> places = UnrequestedRewards();
    if (places.empty())
    {
        co_return;
    }
    std::vector<const IRewardConfig*> rewards;
    std::ranges::transform(places, std::back_inserter(rewards), RewardAt);
    // Claim takes the reward by reference, so the merged collection has to stay in this coroutine
    // until the claim is over.
    const MergedRewardCollection all{std::move(rewards)};
    // This is the road's full count, without the filter: 4 in the example above, although 2 are
    // claimed.
    _analytics.SendClaimAll(_road.ClaimableRewardsCount());
    co_await Claim(all, places, ct);
}

Task<> MissionRoadClaims::Claim(const IRewardConfig& reward, std::vector<MissionRoadPlace> places, CancellationToken ct)
{
    std::vector<SaveStateCommand> commands;
    for (const MissionRoadPlace& place : places)
    {
        commands.emplace_back(MissionRoadClaimRewardCommand{place.Step, place.Tier});
        // Marked before the first suspension, so that a second tap already finds the place taken.
        _beingClaimed.push_back(place);
    }
    // Runs on every way out, including cancellation and exceptions. After a success the record
    // keeps the places from being claimed again; after a failure the player can retry.
    const Utils::Scope claiming{
        [&] { std::erase_if(_beingClaimed, [&](const auto& place) { return Contains(places, place); }); }};
    co_await _rewards.ClaimReward(reward, RewardSource, std::move(commands), ct);
}

// Goes through all steps, complete or not, to show what the tier offers on the whole road.
std::vector<const IRewardConfig*> MissionRoadClaims::LooksOf(MissionRoadTier tier) const
{
    std::vector<const IRewardConfig*> looks;
    for (const auto& step : _road.Steps())
    {
        const IRewardConfig* const reward = step->Config().Reward(tier);
        if (reward && IsLook(*reward))
        {
            looks.push_back(reward);
        }
    }
    return looks;
}

Task<> MissionRoadClaims::ShowPurchasePrompt(MissionRoadPlace place, CancellationToken ct)
{
    // Sets the flag and tests its old value in one step, so taps made while a prompt is open do
    // nothing.
    if (std::exchange(_isPrompting, true))
    {
        co_return;
    }
    // Created only after the early return, so that an ignored tap does not reset the flag of the
    // open prompt.
    const Utils::Scope prompting{[this] { _isPrompting = false; }};
    _analytics.SendTierPurchasePopupOpen(*place.Step, place.Tier);
    const auto prompt = std::make_shared<MissionRoadPurchasePromptUIHandle>(
        place.Tier == MissionRoadTier::Mid, DefaultPriceString, DefaultPriceString,
        _road.IsUnlocked(MissionRoadTier::Mid), _road.IsUnlocked(MissionRoadTier::High), LooksOf(place.Tier), *this);
    co_await AwaitPopup(_ui, _uiBlocker, prompt, ct);
    // A prompt that closes without a result counts as not purchasing.
    _analytics.SendTierPurchasePopupClose(*place.Step, place.Tier, prompt->Result().value_or(false));
}

// This and the next three handlers differ only in tier and source, which lets analytics tell the
// header buttons from those of the prompt.
void MissionRoadClaims::OnMidTierUnlock()
{
    PurchaseTier(MissionRoadTier::Mid, "road_header_button_mid");
}

void MissionRoadClaims::OnHighTierUnlock()
{
    PurchaseTier(MissionRoadTier::High, "road_header_button_high");
}

void MissionRoadClaims::OnMidTierPurchaseButton()
{
    PurchaseTier(MissionRoadTier::Mid, "purchase_prompt_mid");
}

void MissionRoadClaims::OnHighTierPurchaseButton()
{
    PurchaseTier(MissionRoadTier::High, "purchase_prompt_high");
}

void MissionRoadClaims::PurchaseTier(MissionRoadTier tier, const std::string& source)
{
    // Stops a repeated purchase, and one made before a road is loaded. Low is unlocked from the
    // start, so only Mid and High get past this.
    if (_road.IsUnlocked(tier) || !_road.IsLoaded())
    {
        return;
    }
    // No real payment is taken, so every purchase succeeds at once.
    _analytics.SendTierPurchaseStart(tier, source);
    _analytics.SendTierPurchaseSuccess(tier, source);
    // Sent last, so both events describe the road before the change. The road's subscription to
    // the record then unlocks the tier.
    _saveState.ModifyState(tier == MissionRoadTier::Mid ? SaveStateCommand{MissionRoadUnlockMidTierCommand{}}
                                                        : SaveStateCommand{MissionRoadUnlockHighTierCommand{}});
}

void MissionRoadClaims::OnTutorialOverlayRequested()
{
    AwaitPopup(_ui, _uiBlocker, std::make_shared<MissionRoadTutorialOverlayUIHandle>(), _applicationToken).Forget();
}

Task<bool> MissionRoadClaims::OnTryClosePopup(CancellationToken ct)
{
    co_return co_await AskToLeave(ct) == StayOrLeave::Leave;
}

// With all steps complete, every Low reward claimed and Mid and High locked, the road counts as
// finished and the question is asked. Low is never in the list.
Task<StayOrLeave> MissionRoadClaims::AskToLeave(CancellationToken ct)
{
    std::vector<MissionRoadTier> lockedTiers;
    std::ranges::copy_if(MissionRoadTiers, std::back_inserter(lockedTiers),
                         [this](MissionRoadTier tier) { return !_road.IsUnlocked(tier); });
    if (!_road.IsFinished() || lockedTiers.empty())
    {
        co_return StayOrLeave::Leave;
    }
    _analytics.SendCompleteRoadConfirmationOpen(lockedTiers);
    const auto question = std::make_shared<MissionRoadCloseConfirmationUIHandle>();
    co_await _ui.AwaitUI(question, ct);
    const StayOrLeave answer = question->Decision();
    // Uses the list made before the question, so that opening and closing report the same tiers.
    _analytics.SendCompleteRoadConfirmationClose(lockedTiers, answer == StayOrLeave::Leave);
    co_return answer;
}
}
