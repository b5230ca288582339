/*
 * Lets the paint grow from nothing to full size within a second, with a slight overshoot.
 */
#include "Games/ZazerOrivuv/Scripts/Ball/PuddleBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::ZazerOrivuv
{
REGISTER(PuddleBehaviour)

void PuddleBehaviour::PlayScaleTween()
{
    _growth = ScaleTo(*this, 1, 1).From(0).Eased(Ease::OutBack);
}
}
