/*
 * Connects a loaded avatar to the game's animator table and passes flags, numbers and triggers on
 * to its animator. Numbers also go into `_values`, from which `SetupAvatar` restores them on the
 * next avatar.
 */
#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
COMPONENT(AnimatedAvatarVisuals, Component, _characterContainer, _table)

void AnimatedAvatarVisuals::SetupAvatar(Application::IAvatarBehaviour* avatar)
{
    // Without an avatar or a model, the previous avatar and its animator stay in use.
    if (const Node* model = avatar ? avatar->GameObject() : nullptr)
    {
        _avatar = avatar;
        _animator = model->GetBelow<Animator>(Search::All);
        if (_animator)
        {
            _animator->SetTable(*_table);
            _animator->Rebind();
            for (const auto& [name, value] : _values)
            {
                _animator->SetNumber(name, value);
            }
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

void AnimatedAvatarVisuals::SetNumber(std::string_view name, float value)
{
    // Stored even without an animator, so that a value set before the avatar has loaded is not
    // lost. Triggers are not stored.
    _values[std::string(name)] = value;
    if (_animator)
    {
        _animator->SetNumber(name, value);
    }
}
}
