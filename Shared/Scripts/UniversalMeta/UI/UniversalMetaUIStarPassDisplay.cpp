#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIStarPassDisplay.h"

#include "Application/Scripts/MissionRoad/IMissionRoadReward.h"
#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"

namespace Corvalenta::Shared
{
REGISTER(UniversalMetaUIStarPassDisplay)

void UniversalMetaUIStarPassDisplay::Setup(const ReadOnlyProperty<Step>& currentStep, Inputs inputs)
{
    SetupBadge(std::move(inputs));
    // Waits for one frame, because the points are added before their stars begin to fly.
    Delayed(currentStep, 0).Subscribe(this, [this](const Step& step) { OnCurrentStepChanged(step).Forget(); });
    SetupInteraction();
    if (currentStep.Get())
    {
        UpdateStep(currentStep);
    }
}

void UniversalMetaUIStarPassDisplay::OnClaimableRewardsCountChanged(int count)
{
    // Rewards can also become claimable without a new star, when the player buys a tier of the pass. The counter has to
    // appear then too.
    if (count > 0)
    {
        GetNode().SetActive(true);
    }
    Settle();
}

void UniversalMetaUIStarPassDisplay::UpdateValues()
{
    if (_step)
    {
        ShowValues(_step->Index(), _step->CollectedPoints(), _step->Config().RequiredPoints());
    }
}

Task<> UniversalMetaUIStarPassDisplay::OnCurrentStepChanged(Step step)
{
    GetNode().SetActive(true);
    co_await WaitForIcons();
    // The wait also ends when the player leaves the game, which destroys this screen.
    if (IsDestroyed())
    {
        co_return;
    }
    if (_step)
    {
        PlayFlash();
    }
    if (step)
    {
        UpdateStep(std::move(step));
    }
}

void UniversalMetaUIStarPassDisplay::UpdateStep(Step step)
{
    GetNode().SetActive(true);
    _step = std::move(step);
    _progress = _step->CollectedPoints().OnChange([this](int points) { OnCurrentStepProgressChanged(points); });
    _delayedProgress = Delayed(SkipCurrent(_step->CollectedPoints()), 0)
                           .Subscribe(
                               [this]
                               {
                                   if (!IsDestroyed() && !AreIconsFlying())
                                   {
                                       UpdateValues();
                                   }
                               });
    UpdateValues();
    Settle();
}

void UniversalMetaUIStarPassDisplay::OnCurrentStepProgressChanged(int points)
{
    if (!IsDestroyed())
    {
        GetNode().SetActive(true);
        HoldAmount(points);
        Settle();
    }
}

void UniversalMetaUIStarPassDisplay::Settle()
{
    if (!IsBadgeHeldBack())
    {
        FadeBadgeInSoon().OnDone([this] { GetNode().SetActive(HasRewardsToClaim()); });
    }
}
}
