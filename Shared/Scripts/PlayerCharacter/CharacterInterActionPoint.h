#pragma once

#include "Engine/Scene/Component.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"

namespace Corvalenta::Shared
{
// A seat or a bed, on a node with a trigger collider. A character that stops walking inside the trigger takes this
// node's position and rotation. The template "Shared/Seat" is an example.
class CharacterInterActionPoint final : public Component, public ICharacterInterActionPoint
{
public:
    enum class PlayerInteraction
    {
        Sit = 0,
        LayDown = 1
    };

    void Fields(FieldVisitor& visit) override;

    Vector3 Position() const override { return GetNode().Position(); }
    PlayerInteraction Interaction() const { return _interaction; }

    // The indicator stands upright, even if this node is tilted.
    void ShowIndicator();
    void HideIndicator() { _indicator->SetActive(false); }

private:
    Ref<Node> _indicator;
    PlayerInteraction _interaction = PlayerInteraction::Sit;
};

// Held by whoever sits on a seat. The player may rearrange the furniture meanwhile.
class TakenSeat
{
public:
    explicit TakenSeat(const Node& seat) : _seat(seat), _pose(seat.WorldPose()) {}

    // False once the seat has been moved, turned or destroyed since it was taken. A seat that is only lifted counts as
    // in place, because it may come down there again.
    bool IsInPlace() const;

private:
    Ref<const Node> _seat;
    Pose _pose;
};
}
