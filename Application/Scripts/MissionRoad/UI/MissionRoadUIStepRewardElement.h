#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Animator;
class Button;
class Pulse;
class UIElement;
struct AudioClip;
}

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IRewardConfig;
class RewardTile;
class SoundGeneratorBehaviour;

// One reward of a step: locked, claimable or claimed.
class MissionRoadUIStepRewardElement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Task<> Setup(const IRewardConfig* reward, const IGameInfoProvider& gameInfoProvider,
                 ReadOnlyProperty<bool> isStepComplete, ReadOnlyProperty<bool> isTierUnlocked,
                 ReadOnlyProperty<bool> isClaimed, CancellationToken ct);
    const Ref<UIElement>& HighlightArea() const { return _highlightArea; }

    // Raised for every press, also on a locked reward, and before the element plays its sound and animation.
    Event<> ClaimRequested;
    // Raised when the player presses a reward that is locked only because stars are missing.
    Event<> LockedItemSelected;

private:
    void OnPressed(bool isTierUnlocked);

    Ref<RewardTile> _tile;
    Ref<Node> _lock;
    Ref<Node> _claimableIndicator;
    Ref<Pulse> _claimableMotion;
    Ref<Node> _claimedIndicator;
    Ref<Button> _claimButton;
    Ref<Animator> _claimedIndicatorAnimator;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _denyClip;
    Asset<AudioClip> _claimClip;
    Ref<UIElement> _highlightArea;

    TweenSlot _shake;
};
}
