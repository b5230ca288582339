/*
 * Declares the popup for buying upgrades, split into a handle and the components that draw it. The
 * handle carries what the popup reads, the callbacks it reports to and the request to hide. The
 * root passes the handle to its rows, which keep using it for as long as they are subscribed. Data
 * flows in through read-only properties, and clicks flow out through `ICallbacks`.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"

#include <optional>
#include <string_view>

namespace Corvalenta
{
class Button;
class FieldVisitor;
class Text;
}

namespace Corvalenta::Shared
{
class UpdateIndicatorsOnGivenReactiveProperty;
}

namespace Corvalenta::RovivOvoduze
{
class UpgradeController;

// The popup of an office. It blocks no touches below it, because the player can close it by walking away.
class UpgradeUIHandle final : public Application::UIHandle
{
public:
    // What the popup asks of its owner. The handle only refers to it, so the implementation must
    // outlive the handle.
    class ICallbacks
    {
    public:
        // Rows subscribe to the result and ask again at each refresh, so it must refer to a
        // lasting property, not to a temporary one.
        virtual const ReadOnlyProperty<bool>& IsAdAvailable(UpgradeTrack track) const = 0;
        virtual void OnUpgradeClick(UpgradeTrack track, RovivOvoduzeUpgradeMethod method) = 0;
        virtual void OnTripleUpgradeOfferPurchaseClick(UpgradeGroup group) = 0;

    protected:
        // Protected and not virtual: nobody can delete the owner through this interface.
        ~ICallbacks() = default;
    };

    UpgradeUIHandle(UpgradeGroup group, const UpgradeController& upgrades, ReadOnlyProperty<int> gameCurrency,
                    ReadOnlyProperty<int> premiumCurrency, ICallbacks& callbacks);
    std::string_view AddressableKey() const override;
    bool IsBlockingLowerUI() const override { return false; }

    const UpgradeGroup Group;
    // Held by reference, so it must outlive the handle as well.
    const UpgradeController& Upgrades;
    const ReadOnlyProperty<int> GameCurrency;
    const ReadOnlyProperty<int> PremiumCurrency;
    ICallbacks& Callbacks;
    // Set this to true to end the popup's `Idle`, for example when the player has walked away.
    Property<bool> ShouldHide;
};

// One upgrade track: its level, its price in money, and next to that an advertisement or a price in gems.
class UpgradeRowBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `popup` must outlive the row.
    void Setup(const UpgradeUIHandle& popup);

private:
    void Refresh(const UpgradeUIHandle& popup);

    // Decides which state the row shows and which track its clicks report.
    UpgradeTrack _track = UpgradeTrack::MovementSpeed;
    Ref<Shared::UpdateIndicatorsOnGivenReactiveProperty> _levelIndicator;
    Ref<Button> _cashButton;
    Ref<Button> _adButton;
    Ref<Button> _premiumButton;
    Ref<Text> _cost;
    Ref<Text> _premiumCurrencyCost;
    Ref<Text> _adText;
    // The cash button's colour while the player can pay; otherwise it is white.
    Color _buttonActiveColorGreen;
};

// Offers a purchase at one price. It doesn't know what is sold or to which group it belongs.
class TripleUpgradeOfferBannerBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised by a click on the button. It carries no data, so the subscriber must know the group.
    Event<> Purchase;

    // The banner is visible while there is a price.
    void Setup(const Stream<std::optional<int>>& price);

private:
    Ref<Button> _purchaseButton;
    Ref<Text> _priceLabel;
};

class UpgradeUIRoot final : public Application::UIRoot<UpgradeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Button> _closeButton;
    Ref<TripleUpgradeOfferBannerBehaviour> _tripleUpgradeOfferBanner;
};
}
