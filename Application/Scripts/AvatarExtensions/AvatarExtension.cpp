/*
 * Loads the slot of a wearable kind, hides the avatar's own part while that slot is filled, and
 * finds slots by kind.
 */
#include "Application/Scripts/AvatarExtensions/AvatarExtension.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::Application
{
REGISTER(HatsAvatarExtension)
REGISTER(OutfitAvatarExtension)
REGISTER(AvatarFaceExtension)
REGISTER(BackAttachmentExtension)

void AvatarExtension::Fields(FieldVisitor& visit)
{
    visit(_slotField, _slot);
    visit("_ownPart", Marks::Optional(_ownPart));
}

void AvatarExtension::OnLateUpdate()
{
    if (_slot && _ownPart)
    {
        // Checked on every late update, so code that fills or empties the slot need not tell this
        // component.
        _ownPart->SetActive(_slot->ChildCount() == 0);
    }
}

Node* FindSlot(const IAvatarBehaviour* avatar, std::string_view type)
{
    if (!avatar)
    {
        return nullptr;
    }
    const auto extensions = avatar->AvatarExtensions();
    const auto found = std::ranges::find(extensions, type, &IAvatarExtension::ExtensionType);
    // If an avatar lists a kind twice, the first one counts.
    return found != extensions.end() ? (*found)->Slot() : nullptr;
}
}
