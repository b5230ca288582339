/*
 * Links a racer's character with the race in both directions. Triggers and contacts of the
 * character become calls on its `Slider`, several of which merely leave a flag or value for the
 * race loop to check later. In return, the slider raises moments, which are answered with sounds,
 * effects and camera shakes. The underwater tint works apart from this, frame by frame, once
 * begun.
 */
#include "Games/ZiruvAridi/Scripts/Racers/SliderParts.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Time/Clock.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideObjects.h"

namespace Corvalenta::ZiruvAridi
{
namespace
{
void EnterArea(Slider& slider, const ColliderEvents& area)
{
    if (area.IsFailArea())
    {
        slider.Fail();
    }
    else if (area.IsGoalArea())
    {
        // Only sets a flag. A flight checks it after its first half second, before it looks for a
        // landing.
        slider.MarkAsReadyForFinalJump();
    }
    else if (area.IsFinalJumpAproach())
    {
        slider.ApproachFinalJump();
    }
}
}

COMPONENT(SliderCharacterCollider, Component, _slider)

void SliderCharacterCollider::OnTriggerEnter(Collider& other)
{
    Node& met = other.GetNode();
    if (const auto* racer = met.Get<SliderCharacterCollider>())
    {
        _slider->CollideWith(*racer->_slider);
    }
    if (auto* pad = met.Get<SlideSpeedBoost>(); pad && pad->TriggerWith(*_slider))
    {
        _slider->SpeedUp(1, 1); // at full strength, for the full time
    }
    if (met.Get<SlideJumpPad>())
    {
        _slider->JumpPad();
    }
    if (_slider->IsPlayer() && met.Get<ZiruvAridiCollectableStar>())
    {
        Destroy(met);
        StarCollected();
        // The star's node is being destroyed, so nothing else is looked up on it.
        return;
    }
    if (auto* obstacle = met.Get<SlideObstacle>())
    {
        _slider->SlowDown();
        obstacle->Die();
    }
    if (const auto* area = met.Get<ColliderEvents>())
    {
        EnterArea(*_slider, *area);
    }
    // Without a free slot, the previous recommendation stays.
    if (const auto* group = met.Get<SlideObject>(); group && group->ShouldNPCsAvoidObjects() && group->GetFreeSlot())
    {
        _slider->SetRecommendedXPositionFromSlideObjectsAhead(group->GetFreeSlot()->GetNode().LocalPosition().x);
    }
}

void SliderCharacterCollider::OnContactBegin(const Contact& contact)
{
    if (const auto* area = contact.Other.Get<ColliderEvents>(); area && area->IsFailArea())
    {
        _slider->DieOnSurface(contact.Normal, contact.Points.front());
    }
}

REGISTER(UnderwaterTint)

void UnderwaterTint::Begin(Color fogColor)
{
    _fogColor = fogColor;
    // Takes only the renderers that are active now. A second call would add them again, perhaps
    // with the fog already in what counts as their own tint.
    for (Renderer* const renderer : GetNode().GetAllBelow<Renderer>(Search::Active))
    {
        _parts.push_back({renderer, renderer->GetTint()});
    }
}

void UnderwaterTint::OnLateUpdate()
{
    // Slightly below 0, because a swimming character rests at height 0 with rounding errors.
    const bool isUnder = GetNode().Position().y < -0.01f;
    for (const Part& part : _parts)
    {
        if (part.Shown)
        {
            // Starts from the own tint each time, so that the fog does not build up: 0.8 under a
            // fog of 0.5 stays 0.4 in each frame.
            part.Shown->SetTint(isUnder ? part.OwnTint * _fogColor : part.OwnTint);
        }
    }
}

FIELDS(SliderFeedback::Response, Moment, Sound, Effect, Shake)
COMPONENT(SliderFeedback, Component, _slider, Optional(_director), _sounds, _rushingWater, _responses)

void SliderFeedback::OnCreated()
{
    _slider->Happened().Subscribe(this, &SliderFeedback::Respond);
}

void SliderFeedback::OnUpdate()
{
    // No time passes during an advertisement, and the water must be silent then.
    const bool isRushing = _slider->IsSliding() && DeltaTime() > 0;
    // Acts only on a change, so that running water is not started anew in each frame.
    if (isRushing != _rushingWater->IsPlaying())
    {
        isRushing ? _rushingWater->Play() : _rushingWater->Stop();
    }
}

void SliderFeedback::Respond(SliderMoment moment) const
{
    for (const Response& response : _responses)
    {
        if (response.Moment != moment)
        {
            continue;
        }
        _sounds->PlayOnce(response.Sound);
        if (response.Effect)
        {
            const Node& character = _slider->Character();
            // Without a parent, the effect stays behind while the character moves on. Taking only
            // the heading keeps it upright when the character is rolled.
            response.Effect->Instantiate(nullptr,
                                         {character.Position(), AngleAxis(ToEuler(character.Rotation()).y, Axis::Up)});
        }
        if (_director && response.Shake > 0)
        {
            _director->Shake(response.Shake);
        }
    }
}
}
