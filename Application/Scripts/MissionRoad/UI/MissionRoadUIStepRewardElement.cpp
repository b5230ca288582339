/*
 * Shows one reward as locked, claimable or claimed, and answers presses. Setup derives these looks
 * from three properties, so they follow each change without another call. OnPressed first reports
 * the press, and then picks the sound and the animation by the state of the lock.
 */
#include "Application/Scripts/MissionRoad/UI/MissionRoadUIStepRewardElement.h"

#include "Application/Scripts/Rewards/RewardTile.h"
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Effects.h"

#include <functional>

namespace Corvalenta::Application
{
namespace
{
constexpr float ShakeDegrees = 50;
constexpr double ShakeSeconds = 0.4;
}

COMPONENT(MissionRoadUIStepRewardElement, Component, _tile, _lock, _claimableIndicator, _claimableMotion,
          _claimedIndicator, _claimButton, _claimedIndicatorAnimator, _soundGenerator, _denyClip, _claimClip,
          _highlightArea)

Task<> MissionRoadUIStepRewardElement::Setup(const IRewardConfig* reward, const IGameInfoProvider& gameInfoProvider,
                                             ReadOnlyProperty<bool> isStepComplete,
                                             ReadOnlyProperty<bool> isTierUnlocked, ReadOnlyProperty<bool> isClaimed,
                                             CancellationToken ct)
{
    // Nothing below is connected until the tile is ready, so a press before that raises no event.
    co_await _tile->Setup(reward, &gameInfoProvider, ct);

    // An unlocked tier is not enough: while the step is incomplete, the lock stays.
    const Stream<bool> isOpen = CombineLatest(std::logical_and<>{}, isTierUnlocked, isStepComplete);
    const Stream<bool> isUnclaimed = Map(isClaimed, std::logical_not<>{});
    const Stream<bool> isClaimable = CombineLatest(std::logical_and<>{}, isOpen, isUnclaimed);
    _lock->ActiveWhile(Map(isOpen, std::logical_not<>{}));
    _claimableIndicator->ActiveWhile(isClaimable);
    isClaimable.Subscribe(this, [this](bool isMoving) { _claimableMotion->SetEnabled(isMoving); });
    _claimedIndicator->ActiveWhile(isClaimed);
    // Only a claim disables the button. A locked reward stays pressable, so that OnPressed can
    // answer with the shake.
    _claimButton->InteractableWhile(isUnclaimed);
    // The property is captured, and read at each press, so a tier unlocked after Setup counts.
    _claimButton->Clicked.Subscribe(this, [this, isTierUnlocked] { OnPressed(isTierUnlocked); });
}

void MissionRoadUIStepRewardElement::OnPressed(bool isTierUnlocked)
{
    ClaimRequested.Raise();
    // Setup ties the lock to the tier and the step, so an inactive lock means that both conditions
    // are met.
    if (!_lock->IsSelfActive())
    {
        _soundGenerator->Play(_claimClip);
        _claimedIndicatorAnimator->SetTrigger("Claim");
        return;
    }
    _soundGenerator->Play(_denyClip);
    // A shake returns to the rotation at which it began. That must not be a moment of the previous shake.
    _shake.Complete();
    _shake = ShakeRotation(*_lock, {0, 0, ShakeDegrees}, ShakeSeconds).On(TimeBase::Unscaled);
    // Locked although the tier is unlocked: the step must be incomplete.
    if (isTierUnlocked)
    {
        LockedItemSelected.Raise();
    }
}
}
