/*
 * Runs a pick-up from its appearance to its destruction. `Appear` stores its id and makes it ready
 * partway through the animation. The trigger callbacks then add up the time that the player's
 * detector stays inside, and raise `DetectedPowerUp` on that detector when it is enough.
 * `PlayCollectionAndDestroy` is called from outside once the pick-up has been collected.
 */
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpBehaviour.h"

#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/Tween.h"

namespace Corvalenta::RaraDuvavad
{
namespace
{
bool IsDetector(const Collider& other)
{
    return other.Get<PowerUpTriggerDetector>() != nullptr;
}
}

COMPONENT(PowerUpTriggerDetector, Component)
COMPONENT(PowerUpAdBubble, Component, _spriteRenderer, _adTimer, _bubbleColors)
COMPONENT(PowerUpBehaviour, Component, _type, _collider, _pickUpEffect, _adBubble, _triggerTime)

void PowerUpAdBubble::StartColorSequence()
{
    Sequence colors(*this);
    for (const Color color : _bubbleColors)
    {
        colors.Append(TweenValue<Color>(
            *this, [this] { return _spriteRenderer->GetTint(); },
            [this](const Color& tint) { _spriteRenderer->SetTint(tint); }, color, 1));
    }
    colors.Repeated();
}

void PowerUpAdBubble::ShowProgress(float share)
{
    // The last frame can overshoot, so 1.02 of 1 second is cut to an alpha of 1. Half a second of
    // 2 gives 0.25.
    _adTimer->SetTint(Color::White.WithAlpha(Clamp01(share)));
}

void PowerUpBehaviour::OnTriggerEnter(Collider& other)
{
    // An entry before the pick-up is ready does not count, so such a player has to leave and come
    // back in. Once set, the flag stays set.
    _hasCollector |= _isReadyToCollect && IsDetector(other);
}

void PowerUpBehaviour::OnTriggerStay(Collider& other)
{
    if (!_isReadyToCollect || !_hasCollector || !IsDetector(other))
    {
        return;
    }
    _passedTime += DeltaTime();
    _adBubble->ShowProgress(_passedTime / _triggerTime);
    if (_passedTime >= _triggerTime)
    {
        // Cleared before the event, so that standing on in the bubble does not raise it again.
        // Leaving sets it again, which allows another try after an advertisement that was not
        // watched to its end.
        _isReadyToCollect = false;
        other.Get<PowerUpTriggerDetector>()->DetectedPowerUp.Raise(*this);
    }
}

void PowerUpBehaviour::OnTriggerExit(Collider& other)
{
    if (IsDetector(other))
    {
        // Time does not carry over between visits: 0.9 seconds inside and a step out start again
        // from 0.
        _passedTime = 0;
        _adBubble->ShowProgress(0);
        _isReadyToCollect = true;
    }
}

void PowerUpBehaviour::Appear(Utils::ShortGuid guid)
{
    _guid = guid;
    _adBubble->StartColorSequence();
    // The call sits between the two moves, so the pick-up can be collected while it is still
    // bouncing down.
    _movement = Sequence(*this)
                    .Append(MoveYTo(*this, 1.8f, 0.5))
                    .AppendCall([this] { _isReadyToCollect = true; })
                    .Append(MoveYTo(*this, 0.5f, 2).Eased(Ease::OutBounce));
}

void PowerUpBehaviour::PlayCollectionAndDestroy()
{
    _adBubble->GetNode().SetActive(false);
    _pickUpEffect->SetActive(true);
    _collider->SetEnabled(false);
    // The shrinking starts at 0.5 and takes 1, so it ends together with the rise at 1.5. The node
    // is destroyed only then, when it has no size left.
    _movement = Sequence(*this)
                    .Append(MoveYTo(*this, 2.3f, 1.5).Eased(Ease::OutBack))
                    .Join(RotateBy(*this, {0, 920, 0}, 1).Eased(Ease::InQuad))
                    .Insert(0.5, ScaleTo(*this, 0, 1))
                    .OnDone([this] { Destroy(GetNode()); });
}
}
