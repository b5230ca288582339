/*
 * Gives other code access to the parts of an avatar's model: the slots, the body parts, the
 * renderers and the extensions. The references to them are filled in as fields of the component.
 * It also manages the outline effect, which is added to the model's node when an outline is
 * applied.
 */
#pragma once

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
class AvatarExtension;
class OutlineEffect;

// Belongs on the root node of every avatar's model.
class AvatarBehaviour final : public Component, public IAvatarBehaviour
{
public:
    void Fields(FieldVisitor& visit) override;

    // Null once the component is destroyed, so a caller that kept the interface can tell that the
    // model is gone.
    Node* GameObject() const override { return IsDestroyed() ? nullptr : &GetNode(); }
    Node* FrontSlot() const override { return _frontSlot.Get(); }
    Node* BackSlot() const override { return _backSlot.Get(); }
    Node* PropSlot() const override { return _propSlot.Get(); }
    Node* RightHandSlot() const override { return _rightHandSlot.Get(); }
    Node* Head() const override { return _head.Get(); }
    Node* RightLeg() const override { return _rightLeg.Get(); }
    Node* LeftLeg() const override { return _leftLeg.Get(); }
    Node* RightShoe() const override { return _rightShoe.Get(); }
    Node* LeftShoe() const override { return _leftShoe.Get(); }

    // Both lists are built anew on each call and leave out references that point to nothing.
    std::vector<const IAvatarExtension*> AvatarExtensions() const override;
    std::vector<Renderer*> SkinnedMeshRenderers() const override;

    std::optional<OutlineSetup> Outline() const override { return _outlineSetup; }
    // Takes off the present outline first, and puts the new one on a frame later.
    Task<> ApplyOutlines(OutlineSetup setup, CancellationToken ct) override;
    void HideOutlines() override;

private:
    Ref<Node> _frontSlot;
    Ref<Node> _backSlot;
    Ref<Node> _propSlot;
    Ref<Node> _rightHandSlot;
    Ref<Node> _head;
    Ref<Node> _rightLeg;
    Ref<Node> _leftLeg;
    Ref<Node> _rightShoe;
    Ref<Node> _leftShoe;
    std::vector<Ref<Renderer>> _meshRenderers;
    std::vector<Ref<AvatarExtension>> _avatarExtensions;

    std::optional<OutlineSetup> _outlineSetup;
    // Unset until an outline is applied, so `HideOutlines` checks it.
    Ref<OutlineEffect> _outline;
};

// Belongs beside `AvatarBehaviour`, and gives the avatar its size where a screen shows it by itself, such as on a tile.
class UIAvatarBehaviour final : public RaisedUIModel
{
};
}
