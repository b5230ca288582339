#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
// Shown when no slot is free for a new chest. The player can open it for gems, or discard it after a second question.
class ChestSlotsFullConfirmationUIHandle final : public UIHandle
{
public:
    class IWindowHandler
    {
    public:
        // Returns whether the chest was opened. `firstWindow` is true if the player has not yet pressed the button to
        // discard it.
        virtual Task<bool> OnPurchase(bool firstWindow, CancellationToken ct) = 0;
        virtual void OnDiscard() = 0;
        virtual void OnConfirmationWindowOpen() = 0;

    protected:
        ~IWindowHandler() = default;
    };

    ChestSlotsFullConfirmationUIHandle(int purchaseCost, IWindowHandler& handler)
        : PurchaseCost(purchaseCost), Handler(handler)
    {
    }

    std::string_view AddressableKey() const override { return "ChestSlotsFullConfirmationUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int PurchaseCost;
    IWindowHandler& Handler;
};

class ChestSlotsFullConfirmationUIRoot final : public UIRoot<ChestSlotsFullConfirmationUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    void OpenConfirmation();
    void ShowConfirmation(bool isShown);

    Ref<Button> _preliminaryDiscardButton;
    Ref<Button> _finalDiscardButton;
    Ref<Button> _purchaseButton;
    Ref<Text> _priceText;
    Ref<Node> _mainPopup;
    Ref<Node> _confirmationPopup;
    Ref<Node> _buttonsContainer;
    Ref<Node> _confirmationPosition; // where the buttons move for the second question

    bool _hasOpenedConfirmation = false;
    TweenSlot _punch;
    TweenSlot _move;
};
}
