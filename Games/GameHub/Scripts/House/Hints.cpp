/*
 * Shows hints over points of the scene when the player comes near. `FloatingMarker` measures the
 * distance on each update and acts only when the result changes, while
 * `GameRoomTooltipMessageBehavior` reacts to its trigger and counts down the time that its text
 * stays.
 */
#include "Games/GameHub/Scripts/House/Hints.h"

#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::GameHub
{
namespace
{
constexpr double OpenSeconds = 0.3;
// A marker hides this much farther away than it appears, so that it does not flicker while the player stands at the
// edge.
constexpr float HidingMargin = 0.2f;
constexpr float DeafSeconds = 1;

bool IsPlayer(const Component& component)
{
    return component.GetNode().Tag() == "Player";
}
}

COMPONENT(FloatingMarker, Component, _target, _displayDistance, Optional(_anim), Optional(_hideIfThisIsShown), Hidden)

void FloatingMarker::OnCreated()
{
    // The player must exist by now, as the search is not repeated. Without one, `OnUpdate` returns
    // early and the marker stays closed.
    for (const auto* const visuals : FindAllInScenes<Application::PlayerCharacterVisuals>(Search::All))
    {
        if (IsPlayer(*visuals))
        {
            _playerTransform = visuals->GetNode();
        }
    }
    _targetPos = WithY(_target->Position(), 0);
    GetNode().SetLocalScale(0);
    Get<WorldAnchor>()->Follow(*_target);
}

void FloatingMarker::OnUpdate()
{
    if (_disabled || !_playerTransform)
    {
        return;
    }
    const float distance = glm::distance(_playerTransform->Position(), _targetPos);
    // With a distance of 4, a closed marker opens below 4 and an open one closes beyond 4.2. At
    // 4.1 it stays as it is.
    const bool isNear = Hidden ? distance < _displayDistance : distance <= _displayDistance + HidingMargin;
    const bool givesWay = _hideIfThisIsShown && !_hideIfThisIsShown->Hidden;
    SetHidden(!isNear || givesWay);
}

void FloatingMarker::Disable()
{
    _disabled = true;
    _scaling = ScaleTo(*this, 0.0f, OpenSeconds);
    if (_anim)
    {
        _anim->SetFlag("Open", false);
    }
}

void FloatingMarker::SetHidden(bool isHidden)
{
    // `OnUpdate` calls this every time, so without this check the tween would start again and
    // again.
    if (std::exchange(Hidden, isHidden) == isHidden)
    {
        return;
    }
    if (_anim)
    {
        _anim->SetFlag("Open", !isHidden);
    }
    else
    {
        _scaling = ScaleTo(*this, isHidden ? 0.0f : 1.0f, OpenSeconds);
    }
}

COMPONENT(GameRoomTooltipMessageBehavior, Component, _rectTransform, _messageGroup, _worldPoint, _showDuration,
          _showOnTriggerReentry)

void GameRoomTooltipMessageBehavior::OnCreated()
{
    _rectTransform->Follow(*_worldPoint);
    _showDurationTimer = _showDuration;
}

void GameRoomTooltipMessageBehavior::OnUpdate()
{
    _time = std::min(_time + DeltaTime(), DeafSeconds);
    if (_isShown)
    {
        _showDurationTimer -= DeltaTime();
        // The exchange starts the fade just once, though the timer stays below zero. With 3
        // seconds to show, the text is gone after about 4.
        if (_showDurationTimer <= 0 && !std::exchange(_isFadingOff, true))
        {
            _currentTween = FadeTo(*_messageGroup, 0, 1).OnDone([this] { _isShown = false; });
        }
    }
}

void GameRoomTooltipMessageBehavior::OnTriggerEnter(Collider& other)
{
    // The timer runs on during the 0.3 seconds of closing. Without re-entry, leaving a 3-second
    // text after 1 second leaves about 1.7, so it can return with its full time; leaving after 2
    // leaves about 0.7, and it cannot.
    if (IsPlayer(other) && _time >= DeafSeconds && (_showOnTriggerReentry || _showDurationTimer > 1))
    {
        _isShown = true;
        _isFadingOff = false;
        _showDurationTimer = _showDuration;
        _currentTween = Animate(1);
    }
}

void GameRoomTooltipMessageBehavior::OnTriggerExit(Collider& other)
{
    if (IsPlayer(other) && _isShown)
    {
        _currentTween = Animate(0).OnDone([this] { _isShown = false; });
    }
}

Tween GameRoomTooltipMessageBehavior::Animate(float to)
{
    return Sequence(*this)
        .Append(FadeTo(*_messageGroup, to, OpenSeconds))
        .Join(ScaleTo(*_messageGroup, to, OpenSeconds));
}
}
