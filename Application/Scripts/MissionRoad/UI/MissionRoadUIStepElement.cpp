/*
 * Fills one row and connects its rewards to the screen. Setup adds the step and the tier to each
 * reward's events, sets up all tiers side by side, and writes the row's own progress and number
 * once they are ready.
 */
#include "Application/Scripts/MissionRoad/UI/MissionRoadUIStepElement.h"

#include "Application/Scripts/MissionRoad/UI/MissionRoadUIHandle.h"
#include "Application/Scripts/MissionRoad/UI/MissionRoadUIStepRewardElement.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(MissionRoadUIStepElement, Component, _progressFill, _levelNumberText, _completedLook,
          _levelNumberTextUnlocked, _lowTierReward, _midTierReward, _highTierReward)

Task<> MissionRoadUIStepElement::Setup(std::shared_ptr<const IMissionRoadStep> step, const MissionRoadUIData& road,
                                       ICallbacks& callbacks, CancellationToken ct)
{
    std::vector<Task<>> setups;
    for (const MissionRoadTier tier : MissionRoadTiers)
    {
        MissionRoadUIStepRewardElement& reward = Reward(tier);
        // The copied pointer keeps the step alive as long as the subscription. The callbacks are
        // captured by reference and must outlive it.
        reward.ClaimRequested.Subscribe(this, [&callbacks, step, tier] { callbacks.OnRewardClaim(step, tier); });
        reward.LockedItemSelected.Subscribe(this, [&callbacks] { callbacks.OnLockedItemSelect(); });
        // The reward is read from the step once, so a later replacement needs another Setup. The
        // three states go in as properties and can change while the row is shown.
        setups.push_back(reward.Setup(step->Config().Reward(tier), road.GameInfoProvider, step->IsComplete(),
                                      road.IsUnlocked(tier), step->IsClaimed(tier), ct));
    }
    co_await WhenAll(std::move(setups));

    _progressFill->Fill(step->Progress());
    // The index counts from zero and the shown number from one: index 4 reads 5.
    _levelNumberText->Set(step->Index() + 1);
    _levelNumberTextUnlocked->Set(step->Index() + 1);
    _completedLook->SetActive(step->IsComplete());
}

const Ref<UIElement>& MissionRoadUIStepElement::HighlightArea(MissionRoadTier tier) const
{
    return Reward(tier).HighlightArea();
}

// The Refs point to the elements, so even a const row can hand out one that may be changed, as
// Setup needs.
MissionRoadUIStepRewardElement& MissionRoadUIStepElement::Reward(MissionRoadTier tier) const
{
    return *ByTier(tier, _lowTierReward, _midTierReward, _highTierReward);
}
}
