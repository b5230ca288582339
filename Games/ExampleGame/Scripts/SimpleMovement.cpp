#include "Games/ExampleGame/Scripts/SimpleMovement.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::ExampleGame
{
COMPONENT(SimpleMovement, Component, _movementAmount)

void SimpleMovement::OnStart()
{
    MoveYTo(*this, _movementAmount, 1).Yoyo();
}
}
