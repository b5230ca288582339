/*
 * Passes clicks on props and characters to `CharacterVisuals` and raises events through which
 * other code can react. Punch tweens draw attention to the model at the start and whenever the
 * amount grows.
 */
#include "Legacy/Scripts/Menus/InventoryButton.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"

namespace Corvalenta::Legacy
{
COMPONENT(InventoryButton, Component, Optional(_modelParent), Optional(_amountText), _kind, _index, _id)

void InventoryButton::OnCreated()
{
    Get<Button>()->Clicked.Subscribe(this, &InventoryButton::ButtonPressed);
    Get<Button>()->Pressed.Subscribe(this, [this] { Pressed.Raise(); });
}

void InventoryButton::OnStart()
{
    if (_modelParent)
    {
        PunchRotation(*_modelParent, {0, 10, 0}, 5, 1, 0.5f);
        PunchModelScale();
    }
}

void InventoryButton::ButtonPressed()
{
    const Manager* manager = Manager::Instance();
    // Without a manager, or for items and blocks, a click does nothing here and `Changed` is not
    // raised.
    if (manager && _kind == Kind::Prop)
    {
        manager->GetCharacterVisuals().SetProp(_index);
        Changed.Raise();
    }
    else if (manager && _kind == Kind::Character)
    {
        manager->GetCharacterVisuals().SetCharacter(_index);
        Changed.Raise();
    }
}

void InventoryButton::SetAmount(int amount)
{
    // Compared before the old amount is overwritten: 3 to 4 punches the model, 4 to 3 does not.
    const bool isMore = amount > _amount;
    _amount = amount;
    if (_amountText)
    {
        _amountText->Set(amount);
    }
    if (isMore)
    {
        PunchModelScale();
    }
}

void InventoryButton::PunchModelScale()
{
    if (_modelParent)
    {
        // Finishing the running punch first lets the new one start from the model's normal scale.
        _scaleTween.Complete();
        _scaleTween = PunchScale(*_modelParent, {0.3f, 0.6f, 0.3f}, 0.5, 1, 0.2f);
    }
}

void InventoryButton::RestoreNormal()
{
    StartRoutine([this](CancellationToken ct) { return TriggerNormal(std::move(ct)); });
}

Task<> InventoryButton::TriggerNormal(CancellationToken ct)
{
    Get<Animator>()->SetTrigger("Normal");
    co_await Delay(1);
    // This second trigger changes nothing on a button that is normal again.
    Get<Animator>()->SetTrigger("Normal");
}
}
