/*
 * Shows or hides the gun, tells the animator about it, and turns the avatar's chest to where the
 * gun points.
 */
#include "Games/DivirazuDadevod/Scripts/Character/DivirazuDadevodCharacterVisuals.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::DivirazuDadevod
{
COMPONENT(DivirazuDadevodCharacterVisuals, AnimatedAvatarVisuals, _gunParent)

void DivirazuDadevodCharacterVisuals::SetupAvatar(Application::IAvatarBehaviour* avatar)
{
    AnimatedAvatarVisuals::SetupAvatar(avatar);
    if (const Node* model = avatar ? avatar->GameObject() : nullptr)
    {
        _chest = model->FindBelow("Body");
    }
}

void DivirazuDadevodCharacterVisuals::SetAiming(bool isAiming)
{
    _gunParent->SetActive(isAiming);
    SetFlag("Aiming", isAiming);
}

void DivirazuDadevodCharacterVisuals::OnLateUpdate()
{
    if (_chest)
    {
        // While the gun is hidden the yaw is 0, so the chest faces ahead again and doesn't stay at
        // the last aim.
        const float yaw = _gunParent->IsSelfActive() ? Yaw(_gunParent->LocalRotation() * Axis::Forward) : 0;
        _chest->SetLocalRotation(WithEulerY(_chest->LocalRotation(), yaw));
    }
}
}
