/*
 * Keeps the player on top of steps and notices when he falls. In fixed updates a box is lowered
 * just ahead of him, and a climbable hit sets his height. Separately, a timer stores the ground
 * below him, and `OnUpdate` raises `FallingOff` when he is too low. Whoever handles that event can
 * call `ResetToLastSafePosition`. The player is looked up anew each time, and without one nothing
 * happens.
 */
#include "Legacy/Scripts/Player/PlayerGroundDetection.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tasks/Flows.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Foundation/Layers.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"

namespace Corvalenta::Legacy
{
COMPONENT(PlayerGroundDetection, Component, _offset, _maxStepHeight, _maxFallDistance, _layer)

namespace
{
constexpr Vector3 Foot{0.6f, 0.2f, 0.2f}; // size of the box that is lowered to find a step
constexpr float LeastHeightToJump = 0.1f;
constexpr float SmallestMove = 0.005f;
constexpr double SecondsBetweenJumps = 1;
constexpr double SecondsBetweenSafePositions = 0.5;

Node* FindPlayer()
{
    const PlayerController* player = PlayerController::Instance();
    return player ? &player->GetNode() : nullptr;
}
}

void PlayerGroundDetection::OnStart()
{
    Repeat(*this, SecondsBetweenSafePositions, -1, [this] { RememberSafePosition(); });
}

void PlayerGroundDetection::OnFixedUpdate()
{
    const PlayerController* controller = PlayerController::Instance();
    if (!controller)
    {
        return;
    }
    // An edge below the feet moves a standing player a little. Lifted again for that, he would tremble.
    Node& player = controller->GetNode();
    // `_prevPos` has height 0, so being lifted does not count as a move. It is updated only
    // together with a climb, so slow drifting adds up until it reaches `SmallestMove`.
    if (controller->IsWalking() || glm::distance(WithY(player.Position(), 0), _prevPos) >= SmallestMove)
    {
        ClimbStep(player);
        _prevPos = WithY(player.Position(), 0);
    }
}

void PlayerGroundDetection::ClimbStep(Node& player)
{
    // Starts at the greatest height that can be climbed and goes down by the same distance. With
    // the default values the box begins 0.3 ahead of the player and 1 above him, and ends at the
    // height of his position.
    const Vector3 above = player.Position() + player.Forward() * _offset + player.Up() * _maxStepHeight;
    const auto step = Physics::Current().BoxCast({above, player.Rotation()}, Foot, -Axis::Up, _maxStepHeight, {_layer});
    if (!step || step->GetNode().Tag() != "Climbable")
    {
        return;
    }
    // A step 0.3 above the player plays the jump, one 0.05 above only lifts him. `_jumped` blocks
    // the animation for a second, but not the climbing.
    if (!_jumped && step->Point.y > player.Position().y + LeastHeightToJump)
    {
        _jumped = true;
        Repeat(*this, SecondsBetweenJumps, 1, [this] { _jumped = false; });
        if (const Manager* manager = Manager::Instance())
        {
            manager->GetCharacterVisuals().AnimJump();
        }
    }
    player.SetPosition(WithY(player.Position(), step->Point.y));
}

void PlayerGroundDetection::OnUpdate()
{
    const Node* player = FindPlayer();
    // With a `_maxFallDistance` of 4, the event starts below height -4 and repeats until somebody
    // moves the player up.
    if (player && player->Position().y < -_maxFallDistance)
    {
        FallingOff.Raise();
    }
}

void PlayerGroundDetection::RememberSafePosition()
{
    if (const Node* player = FindPlayer())
    {
        // Starts 2 above the player and is 3 long, so it reaches 1 below him. At height 5 it
        // covers 7 down to 4. If he is higher above the ground, the older position stays.
        const Ray down{player->Position() + Axis::Up * 2.0f, -Axis::Up};
        if (const auto ground = Physics::Current().Raycast(down, 3, {MaskOf(GroundLayer)}))
        {
            _lastSafePosition = ground->Point;
        }
    }
}

void PlayerGroundDetection::ResetToLastSafePosition()
{
    if (Node* player = FindPlayer())
    {
        // This is the origin if no ground has been found yet. The velocity is left to the caller.
        player->SetPosition(_lastSafePosition);
    }
}
}
