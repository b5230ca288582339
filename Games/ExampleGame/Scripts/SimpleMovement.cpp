/*
 * Registers the component's field and starts its movement.
 */
#include "Games/ExampleGame/Scripts/SimpleMovement.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::ExampleGame
{
COMPONENT(SimpleMovement, Component, _movementAmount)

void SimpleMovement::OnStart()
{
    constexpr double secondsPerWay = 1;
    // One second there and one back, so a full swing takes two.
    MoveYTo(*this, _movementAmount, secondsPerWay).Yoyo();
}
}
