/*
 * Turns a needle in the world towards the first active target in every update, and shrinks it away
 * once it is close to that target. The list of targets is read afresh each time, so a new first
 * target takes effect at the next update.
 */
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompass.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Shared
{
namespace
{
constexpr double HideSeconds = 0.4;
constexpr double ShowSeconds = 1;
}

COMPONENT(WaypointGuideCompass, Component, _compassNeedle, _hideDistance, _showDistance)

void WaypointGuideCompass::OnUpdate()
{
    if (!_compassNeedle)
    {
        return;
    }
    const IWaypointGuideTarget* const target = _targets && !_targets->IsEmpty() ? (*_targets)[0].Get() : nullptr;
    _compassNeedle->SetActive(target != nullptr);
    if (!target)
    {
        return;
    }
    const Vector3 way = target->Position() - _compassNeedle->Position();
    // A needle exactly at the target has no direction to look in, so it keeps its last rotation.
    if (Normalized(way) != Vector3(0))
    {
        // The character turns in fixed steps and is drawn on its way from one to the next. The needle must not swing
        // with it.
        const Quaternion drawn = _compassNeedle->Parent()->ShownPose().Rotation;
        _compassNeedle->SetLocalRotation(glm::inverse(drawn) * LookRotation(way));
    }
    const float distance = glm::length(way);
    // With the default distances, a needle at 2.7 keeps whichever state it has.
    if (_hidden ? distance > _showDistance : distance < _hideDistance)
    {
        SetHidden(!_hidden);
    }
}

void WaypointGuideCompass::SetHidden(bool isHidden)
{
    _hidden = isHidden;
    KillTweens(*_compassNeedle);
    ScaleTo(*_compassNeedle, isHidden ? 0.0f : 1.0f, isHidden ? HideSeconds : ShowSeconds);
}
}
