#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
COMPONENT(AnimatedAvatarVisuals, Component, _characterContainer, _table)

void AnimatedAvatarVisuals::SetupAvatar(Application::IAvatarBehaviour* avatar)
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
}

void AnimatedAvatarVisuals::Trigger(std::string_view name)
{
    if (_animator)
    {
        _animator->SetTrigger(name);
    }
}

void AnimatedAvatarVisuals::SetFlag(std::string_view name, bool value)
{
    if (_animator)
    {
        _animator->SetFlag(name, value);
    }
}
}
