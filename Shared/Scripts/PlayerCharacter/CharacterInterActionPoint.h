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
}
