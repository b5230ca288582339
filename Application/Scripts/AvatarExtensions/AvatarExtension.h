#pragma once

#include "Application/Scripts/AvatarExtensions/AvatarExtensionKind.h"
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// Lets the avatar that lists it wear one kind.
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
    const char* _slotField;
    Ref<Node> _slot;
    // What the avatar has there by itself, such as a chef's hat. It gives way to whatever is in the slot.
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

// Null for an avatar that cannot wear this kind, or for none.
Node* FindSlot(const IAvatarBehaviour* avatar, std::string_view type);
}
