#include "Games/ZazerOrivuv/Scripts/Ball/PlayerCharacterVisuals.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZazerOrivuv
{
COMPONENT(PlayerCharacterVisuals, Component, _characterContainer, _table)

void PlayerCharacterVisuals::SetupAvatar(Application::IAvatarBehaviour* avatar)
{
    if (const Node* model = avatar ? avatar->GameObject() : nullptr)
    {
        _avatar = avatar;
        _animator = model->GetBelow<Animator>(Search::All);
        if (_animator)
        {
            _animator->SetTable(*_table);
            _animator->Rebind();
        }
    }
    SetMoving(true);
    SetBounce(true);
}

void PlayerCharacterVisuals::Trigger(std::string_view name)
{
    if (_animator)
    {
        _animator->SetTrigger(name);
    }
}

void PlayerCharacterVisuals::SetFlag(std::string_view name, bool value)
{
    if (_animator)
    {
        _animator->SetFlag(name, value);
    }
}
}
