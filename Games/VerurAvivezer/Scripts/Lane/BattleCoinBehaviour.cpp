/*
 * Lets a coin's sprite rise and then drop with a bounce, while the coin's own node stays in place.
 */
#include "Games/VerurAvivezer/Scripts/Lane/BattleCoinBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"

namespace Corvalenta::VerurAvivezer
{
COMPONENT(BattleCoinBehaviour, Component, _sprite, _jumpHeight, _jumpAscentDuration, _jumpDescentDurationWithBounce,
          _durationVariation, _jumpHeightVariation)

void BattleCoinBehaviour::OnStart()
{
    // One factor scales both rise and fall, so their proportion stays the same. A factor of 1.2
    // makes both 20% longer.
    const float duration = GetRandom().Float(_durationVariation.x, _durationVariation.y);
    const float height = GetRandom().Float(_jumpHeightVariation.x, _jumpHeightVariation.y);
    Sequence(*this)
        .Append(LocalMoveYTo(*_sprite, height * _jumpHeight, duration * _jumpAscentDuration))
        .Append(LocalMoveYTo(*_sprite, 0, duration * _jumpDescentDurationWithBounce).Eased(Ease::OutBounce));
}
}
