#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/WorldToUI.h"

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

    // Closes the marker for good.
    void Disable();

    bool Hidden = true;

private:
    void SetHidden(bool isHidden);

    Ref<Node> _target;
    float _displayDistance = 4;
    Ref<Animator> _anim; // optional; its flag "Open" then opens the marker
    Ref<FloatingMarker> _hideIfThisIsShown;

    bool _disabled = false;
    Vector3 _targetPos{0};
    Ref<Node> _playerTransform;
    TweenSlot _scaling;
};

// A text that appears over a point of the scene for some seconds when the player walks into the trigger on its node.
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
    // If false, the text appears only once: entering the trigger again prolongs it only while more than a second of its
    // time is left.
    bool _showOnTriggerReentry = true;

    TweenSlot _currentTween;
    bool _isShown = false;
    bool _isFadingOff = false;
    float _showDurationTimer = 0;
    float _time = 0; // stops at 1 second; until then, entries are ignored
};
}
