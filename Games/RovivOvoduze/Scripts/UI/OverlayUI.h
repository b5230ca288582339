/*
 * Describes what the restaurant's display shows and where its clicks go. The owner fills a
 * `Content` with live properties, services and callbacks, and wraps it in the handle; the root
 * subscribes to the properties and calls back on clicks. Data therefore flows in through
 * properties and out through `ICallbacks`, and the screen itself decides nothing about money or
 * boosts.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"
#include "Games/RovivOvoduze/Scripts/Offers/MoneyOffer.h"
#include "Shared/Scripts/CurrencyOffers/OfferBadgeBehaviour.h"

#include <optional>
#include <string>
#include <string_view>

namespace Corvalenta
{
class Button;
class FieldVisitor;
class Image;
class Node;
class Text;
}

namespace Corvalenta::Application
{
class CurrencyDisplay;
class ITimeController;
class ITweenedIconsController;
}

namespace Corvalenta::RovivOvoduze
{
// The restaurant's own display: money, the map button, boosts and the badge of an offer.
class RovivOvoduzeOverlayUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnMapButtonClick() = 0;
        virtual void OnBoosterButtonClick(const std::string& boosterType) = 0;
        virtual void OnPremiumToGameCurrencyOfferClick() = 0;

    protected:
        // Protected and not virtual, so nobody can delete an object through this interface. The
        // display only borrows its callbacks.
        ~ICallbacks() = default;
    };

    struct Content
    {
        ReadOnlyProperty<int> GameCurrencyAmount;
        ReadOnlyProperty<bool> IsMapShown; // whether there is a button for the map
        ReadOnlyProperty<bool> AreBoostsShown;
        ReadOnlyProperty<bool> IsBoostForced; // whether the tutorial asks for a boost of speed
        // Empty while no boost is running; otherwise the time left and the total from which the
        // fill is computed. The same holds for the speed boost.
        ReadOnlyProperty<std::optional<TimeAndTotal>> CapacityBoosterDuration;
        ReadOnlyProperty<std::optional<TimeAndTotal>> SpeedBoosterDuration;
        ReadOnlyProperty<std::optional<Shared::BadgeOffer>> PremiumToGameCurrencyOffer;
        // This and the next two are references, so their objects must outlive the handle.
        Application::ITweenedIconsController& TweenedIcons;
        Application::ITimeController& Time;
        ICallbacks& Callbacks;
    };

    explicit RovivOvoduzeOverlayUIHandle(Content content) : Shown(std::move(content)) {}
    std::string_view AddressableKey() const override { return "RovivOvoduze/OverlayUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Content Shown;
};

// A button that buys a boost, and shows how long that boost still runs.
class BoosterButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Event<>& Clicked() const;
    // Expects a call about once a second while the boost runs, since its animation is timed to end
    // just before the next one. Without a time it shows the inactive panel and leaves the fill as
    // it is.
    void Show(const std::optional<TimeAndTotal>& time);

private:
    Ref<Button> _boostButton;
    Ref<Image> _boosterFillImage;
    Ref<Text> _boosterText;
    Ref<Node> _boostActivePanel;
    Ref<Node> _boostInactivePanel;
    // Holds the fill's current animation, which each update with time left replaces.
    TweenSlot _filling;
};

class RovivOvoduzeOverlayUIRoot final : public Application::UIRoot<RovivOvoduzeOverlayUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    // `type` goes back unchanged to `OnBoosterButtonClick`, which is how the owner tells the two
    // buttons apart.
    void Wire(BoosterButton& button, const char* type, const ReadOnlyProperty<std::optional<TimeAndTotal>>& time);

    Ref<Application::CurrencyDisplay> _gameCurrency;
    Ref<Button> _mapButton;
    Ref<BoosterButton> _capacityBooster;
    Ref<BoosterButton> _movementSpeedBooster;
    Ref<Node> _speedCaption;
    Ref<Shared::OfferBadgeBehaviour> _offerBadge;
};
}
