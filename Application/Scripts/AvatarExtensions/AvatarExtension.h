#pragma once

#include "Application/Scripts/AvatarExtensions/AvatarExtensionKind.h"
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// Lets an avatar wear one kind of thing: hats, outfits, faces or things on the back. `AvatarBehaviour` lists the kinds
// that its avatar can wear.
class AvatarExtension : public Component, public IAvatarExtension
{
public:
    std::string_view ExtensionType() const final { return _kind.Key; }
    Node* Slot() const final { return _slot.Get(); }

    void Fields(FieldVisitor& visit) final;
    void OnLateUpdate() final;

protected:
    AvatarExtension(const AvatarExtensionKind& kind, const char* slotField) : _kind(kind), _slotField(slotField) {}

private:
    AvatarExtensionKind _kind;
    const char* _slotField; // the key of `_slot` in templates
    Ref<Node> _slot;
    // A part of the avatar's own model in the same place, such as a chef's hat. It is hidden while the slot holds
    // something.
    Ref<Node> _ownPart;
};

class HatsAvatarExtension final : public AvatarExtension
{
public:
    HatsAvatarExtension() : AvatarExtension(ExtensionKinds::Hats, "_hatSlot") {}
};

class OutfitAvatarExtension final : public AvatarExtension
{
public:
    OutfitAvatarExtension() : AvatarExtension(ExtensionKinds::Outfits, "_outfitSlot") {}
};

class AvatarFaceExtension final : public AvatarExtension
{
public:
    AvatarFaceExtension() : AvatarExtension(ExtensionKinds::Faces, "_faceSlot") {}
};

class BackAttachmentExtension final : public AvatarExtension
{
public:
    BackAttachmentExtension() : AvatarExtension(ExtensionKinds::Back, "_backAttachmentSlot") {}
};

// The node below which `avatar` wears things of this kind. Null if it cannot wear them, and if `avatar` is null.
Node* FindSlot(const IAvatarBehaviour* avatar, std::string_view type);
}
