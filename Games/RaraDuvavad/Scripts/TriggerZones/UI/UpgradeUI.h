/*
 * Declares the upgrade screen and the contract with its opener. The opener fills UpgradeUIInputs
 * with live streams, wraps them in a handle and shows it, and from then on the screen follows the
 * streams and answers through ICallbacks. UpgradeUIRoot splits the inputs between two cards of the
 * same type, which know nothing of strength or capacity. The handle keeps references to services
 * and callbacks, so these must outlive the screen.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Completion.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"

#include <string_view>
#include <utility>

namespace Corvalenta
{
class Button;
class ParticleEmitter;
class Text;
class UIElement;
class UIGroup;
}

namespace Corvalenta::Application
{
class ITweenedIconsController;
}

namespace Corvalenta::Shared
{
class IJoystickController;
class OfferPurchaseBehaviour;
}

namespace Corvalenta::RaraDuvavad
{
class PremiumCurrencyToCoinsOfferButtonBehaviour;

// What one card shows. The values are streams, so the card stays open over several purchases and
// keeps up with them.
struct UpgradeInputs
{
    Stream<int> CurrentValue;
    Stream<int> NewValue;
    Stream<int> Cost;
    // A property and not a plain stream, because a click has to read the present value at once.
    ReadOnlyProperty<bool> IsByAd;
    Stream<bool> IsAtMaximum;
};

struct UpgradeUIInputs
{
    class ICallbacks
    {
    public:
        virtual void OnUpgradeStrength(bool byAd) = 0;
        virtual void OnUpgradeCapacity(bool byAd) = 0;
        // Called when a touch closes the screen, also one that makes the player walk on.
        virtual void OnClose() = 0;
        virtual Task<bool> OnConvertPremiumCurrency(CancellationToken ct) = 0;

    protected:
        // Not public, so nobody can delete the receiver through this interface. The screen borrows
        // it and does not own it.
        ~ICallbacks() = default;
    };

    ReadOnlyProperty<int> CoinsAmount;
    UpgradeInputs Strength;
    UpgradeInputs Capacity;
    // Turning false closes the screen, without a call to OnClose.
    Stream<bool> IsPlayerInUpgradeZone;
    ReadOnlyProperty<OptionalOffer> CurrencyConversionOffer;
    Application::ITweenedIconsController& TweenedIcons;
    Shared::IJoystickController& Joystick;
    ICallbacks& Callbacks;
};

class UpgradeUIHandle final : public Application::UIHandle, public UpgradeUIInputs
{
public:
    explicit UpgradeUIHandle(UpgradeUIInputs inputs) : UpgradeUIInputs(std::move(inputs)) {}

    std::string_view AddressableKey() const override { return "RaraDuvavad/UpgradeUI"; }
    // The game below stays usable, which lets the joystick take touches while the screen is open.
    bool IsBlockingLowerUI() const override { return false; }
};

// The card of one upgrade on the screen.
class UpgradeCard final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const UpgradeInputs& upgrade, const Stream<int>& coins);

    // Raised with true if an advertisement pays for the upgrade, with false for coins.
    Event<bool> Bought;

private:
    Ref<Button> _button;
    Ref<Node> _adMarker;
    Ref<Text> _costWithoutAd;
    Ref<Node> _values;
    Ref<Text> _currentValue;
    Ref<Text> _newValue;
    Ref<Text> _cost;
    // Active whenever the button cannot be used, be it for lack of coins or at the maximum.
    Ref<Node> _disabledLook;
    Ref<Text> _disabledCost;
    // This and _maxButton take the place of _values once the upgrade is at its maximum.
    Ref<Node> _maxText;
    Ref<Node> _maxButton;
    Ref<ParticleEmitter> _particles;
};

class UpgradeUIRoot final : public Application::UIRoot<UpgradeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    void InitCurrencyConversionOffer();
    void Close();
    void SetReadyToClose();

    Ref<UpgradeCard> _strength;
    Ref<UpgradeCard> _capacity;
    Ref<Button> _closeButton;
    Ref<PremiumCurrencyToCoinsOfferButtonBehaviour> _premiumCurrencyConversionButton;
    Ref<Shared::OfferPurchaseBehaviour> _purchase;
    Ref<UIGroup> _group;
    Ref<UIElement> _frame;
    // Completed by SetReadyToClose and awaited by Idle, so it decides how long the screen lives.
    Completion<> _readyToClose;
};
}
