#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizPlayerCharacterVisual.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::RoziRuriz
{
COMPONENT(RoziRurizPlayerCharacterVisual, Component, _characterContainer, _table, _outlineWidth, _outlineColor)

void RoziRurizPlayerCharacterVisual::SetupAvatar(Application::IAvatarBehaviour* avatar)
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

void RoziRurizPlayerCharacterVisual::ShowOutline(bool isShown)
{
    if (!_avatar || _outlineWidth == 0)
    {
        return;
    }
    if (isShown)
    {
        _avatar->ApplyOutlines({.OutlineColor = _outlineColor, .OutlineWidth = _outlineWidth}, DestructionToken())
            .Forget();
    }
    else
    {
        _avatar->HideOutlines();
    }
}

void RoziRurizPlayerCharacterVisual::Trigger(std::string_view name)
{
    if (_animator)
    {
        _animator->SetTrigger(name);
    }
}

void RoziRurizPlayerCharacterVisual::SetFlag(std::string_view name, bool value)
{
    if (_animator)
    {
        _animator->SetFlag(name, value);
    }
}
}
