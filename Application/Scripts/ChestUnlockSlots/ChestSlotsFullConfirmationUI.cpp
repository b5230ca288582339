#include "Application/Scripts/ChestUnlockSlots/ChestSlotsFullConfirmationUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(ChestSlotsFullConfirmationUIRoot, UIRoot, _preliminaryDiscardButton, _finalDiscardButton, _purchaseButton,
          _priceText, _mainPopup, _confirmationPopup, _buttonsContainer, _confirmationPosition)

void ChestSlotsFullConfirmationUIRoot::Init()
{
    _priceText->Set(Handle().PurchaseCost);
    ShowConfirmation(false);
}

Task<> ChestSlotsFullConfirmationUIRoot::Idle(CancellationToken ct)
{
    for (bool isDone = false; !isDone;)
    {
        const Ref<Button> pressed =
            co_await FirstClick(_preliminaryDiscardButton, _finalDiscardButton, _purchaseButton);
        if (pressed == _preliminaryDiscardButton)
        {
            OpenConfirmation();
        }
        else if (pressed == _purchaseButton)
        {
            isDone = co_await Handle().Handler.OnPurchase(!_hasOpenedConfirmation, ct);
        }
        else
        {
            Handle().Handler.OnDiscard();
            isDone = true;
        }
    }
}

bool ChestSlotsFullConfirmationUIRoot::HandleAndroidBackButton()
{
    _preliminaryDiscardButton->Click();
    return true;
}

void ChestSlotsFullConfirmationUIRoot::OpenConfirmation()
{
    _hasOpenedConfirmation = true;
    Handle().Handler.OnConfirmationWindowOpen();
    ShowConfirmation(true);
    // The window becomes wider and flatter for a moment. If the previous punch is still running, it must end first: a
    // punch returns to the size at which it began.
    _punch.Complete();
    constexpr float elasticity = 0.15f; // how far the window swings beyond its usual size, from 0 to 1
    _punch = PunchScale(*_confirmationPopup, {0.2f, -0.2f, 0.2f}, /*seconds=*/0.3, /*vibration=*/1, elasticity)
                 .On(TimeBase::Unscaled);
    _move =
        MoveTo(*_buttonsContainer, _confirmationPosition->Position(), 0.15).Eased(Ease::OutBack).On(TimeBase::Unscaled);
}

void ChestSlotsFullConfirmationUIRoot::ShowConfirmation(bool isShown)
{
    _preliminaryDiscardButton->GetNode().SetActive(!isShown);
    _finalDiscardButton->GetNode().SetActive(isShown);
    _mainPopup->SetActive(!isShown);
    _confirmationPopup->SetActive(isShown);
}
}
