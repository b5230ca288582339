#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/WorldToUI.h"

namespace Corvalenta
{
class Animator;
class UIGroup;
}

namespace Corvalenta::GameHub
{
// A marker over a point of the scene. It opens while the player is near its target.
class FloatingMarker final : public Component
{
public:
    using Companions = WithCompanions<WorldAnchor>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    // Closes the marker for good. Nothing in the game does so.
    void Disable();

    bool Hidden = true;

private:
    void SetHidden(bool isHidden);

    Ref<Node> _target;
    float _displayDistance = 4;
    Ref<Animator> _anim; // optional; its flag "Open" then opens the marker
    Ref<FloatingMarker> _hideIfThisIsShown;

    bool _disabled = false;
    Vector3 _targetPos{0}; // on the ground below the target
    Ref<Node> _playerTransform;
    TweenSlot _scaling;
};

// A text that appears over a point of the scene when the player walks into the trigger on its node. It disappears after
// some seconds, or when the player leaves the trigger.
class GameRoomTooltipMessageBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    // Fades and scales the text at the same time.
    Tween Animate(float to);

    Ref<WorldAnchor> _rectTransform;
    Ref<UIGroup> _messageGroup;
    Ref<Node> _worldPoint;
    float _showDuration = 3;
    // If false, a player who enters the trigger again sees the text only if more than a second of its time was left.
    bool _showOnTriggerReentry = true;

    TweenSlot _currentTween;
    bool _isShown = false;
    bool _isFadingOff = false;
    float _showDurationTimer = 0;
    float _time = 0; // stops at 1 second; until then, entries are ignored
};
}
