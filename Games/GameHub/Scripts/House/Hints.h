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
// A marker on a canvas of the scene that opens while the player is near its target.
class FloatingMarker final : public Component
{
public:
    using Companions = WithCompanions<WorldAnchor>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    // Closes it for good.
    void Disable();

    bool Hidden = true;

private:
    void SetHidden(bool isHidden);

    Ref<Node> _target;
    float _displayDistance = 4;
    Ref<Animator> _anim; // with one, its flag "Open" does the opening
    Ref<FloatingMarker> _hideIfThisIsShown;

    bool _disabled = false;
    Vector3 _targetPos{0};
    Ref<Node> _playerTransform;
    TweenSlot _scaling;
};

// On a trigger: a text over a point of the world, for some seconds after the player has walked in.
class GameRoomTooltipMessageBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    // Fades and scales.
    Tween Animate(float to);

    Ref<WorldAnchor> _rectTransform;
    Ref<UIGroup> _messageGroup;
    Ref<Node> _worldPoint;
    float _showDuration = 3;
    // Otherwise it shows once, and again only while more than a second of that is left.
    bool _showOnTriggerReentry = true;

    TweenSlot _currentTween;
    bool _isShown = false;
    bool _isFadingOff = false;
    float _showDurationTimer = 0;
    float _time = 0; // counts the first second, in which entries are ignored
};
}
