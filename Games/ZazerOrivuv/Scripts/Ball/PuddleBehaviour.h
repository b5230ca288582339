#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::ZazerOrivuv
{
// The paint that the bouncing ball leaves on a segment.
class PuddleBehaviour final : public Component
{
public:
    void PlayScaleTween();

private:
    TweenSlot _growth;
};
}
