/*
 * Defines what the overlay needs from the game, and the components that show it. `OverlayUIInputs`
 * bundles live streams, references and callbacks, and `OverlayUIHandle` inherits it, so one object
 * serves the UI system as a handle and the buttons as their inputs. `OverlayUIRoot` reads the
 * handle in `Init` and sets up two `BoosterButton` components, each with its own `BoosterInputs`.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"
#include "Utils/Scope.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace Corvalenta
{
class Button;
class DateTime;
class Image;
class Text;
}

namespace Corvalenta::Application
{
class CurrencyDisplay;
class DefaultTweenedIconsUISource;
class ITimeController;
class ITweenedIconsController;
class TweenedIconsSourceKey;
}

namespace Corvalenta::Shared
{
class OfferBadgeBehaviour;
}

namespace Corvalenta::RaraDuvavad
{
struct BoosterInputs
{
    Stream<bool> IsActive;
    // The time that was left right after the last activation. The dial shows the current time as a share of it. Empty
    // if the booster has not been activated since the game was opened: if it still runs, its dial is full.
    ReadOnlyProperty<std::optional<TimeSpan>> Duration;
    // A reference, so that each redraw sees the current date. It must not be bound to a temporary,
    // because the button keeps it for its later redraws.
    const DateTime& EndDate;
};

// The reference members have to be bound on creation, and they rule out assignment later.
// Designated initializers must follow the order of declaration, so moving a member here also means
// moving it where the struct is filled.
struct OverlayUIInputs
{
    // The overlay reports clicks without waiting for an outcome; what a click changes comes back
    // through the streams. The protected destructor keeps the overlay from deleting the receiver.
    class ICallbacks
    {
    public:
        virtual void OnPremiumCurrencyConversionOfferClicked() = 0;
        virtual void OnMovementSpeedBoostClicked() = 0;
        virtual void OnStrengthBoostClicked() = 0;
        virtual void OnMagnetClicked() = 0;

    protected:
        ~ICallbacks() = default;
    };

    Application::ITimeController& TimeController;
    Application::ITweenedIconsController& TweenedIconsController;
    ReadOnlyProperty<int> CurrentCoinsAmount;
    Stream<bool> IsWoodLogStackFull;
    BoosterInputs Speed;
    BoosterInputs Strength;
    // A property rather than a stream, because the buttons ask for its value at each tick.
    ReadOnlyProperty<bool> IsPowerUpTimerBlocked;
    Stream<bool> AreBoostButtonsAvailable;
    Stream<bool> IsMagnetBoostAvailable;
    // While true, the magnet button works even without logs.
    Stream<bool> IsForcedMagnetTutorial;
    Stream<bool> HasLogsForMagnet;
    Stream<OptionalOffer> CurrentPremiumCurrencyOffer;
    Stream<bool> IsInBuilderMode;
    ICallbacks& Callbacks;
};

class OverlayUIHandle final : public Application::UIHandle, public OverlayUIInputs
{
public:
    // Moving the bundle keeps its references bound to the same objects, so the handle sees the
    // same live state as its creator.
    explicit OverlayUIHandle(OverlayUIInputs inputs) : OverlayUIInputs(std::move(inputs)) {}

    std::string_view AddressableKey() const override { return "RaraDuvavad/OverlayUI"; }
    bool IsBlockingLowerUI() const override { return false; }
};

// The button of a timed booster, with a dial for the time that is left.
class BoosterButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // To be called once per button: a second call would subscribe again and start another endless
    // redraw.
    void Setup(const BoosterInputs& booster, const OverlayUIInputs& overlay,
               const Application::TweenedIconsSourceKey& key);
    // The button does not know which booster it stands for. The root subscribes here and picks the
    // callback.
    const Event<>& Clicked() const;

    // Formats a time as "1m 15s" or "59s". Hours are not shown.
    static std::string TimerText(TimeSpan remaining);

private:
    void ShowTime(TimeSpan remaining, TimeSpan duration);

    Ref<Button> _button;
    Ref<Node> _dial;
    Ref<Image> _timerImage;
    Ref<Text> _timerText;
    Ref<Node> _useText;
    Ref<Application::DefaultTweenedIconsUISource> _tokenSource;
    Utils::Scope _registration;
};

// A root without a result, since the overlay has no outcome to report.
class OverlayUIRoot final : public Application::UIRoot<OverlayUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;

    void InitBoosters();
    void OnIsWoodLogStackFullChanged(bool isFull);

    Ref<Node> _contentContainer;
    Ref<Node> _isFullNotification;
    Ref<Application::CurrencyDisplay> _coins;
    Ref<BoosterButton> _speedBooster;
    Ref<BoosterButton> _strengthBooster;
    Ref<Button> _magnetPowerUpButton;
    Ref<Node> _magnetAd;
    Ref<Node> _magnetFreeText;
    Ref<Application::DefaultTweenedIconsUISource> _starsSource;
    Ref<Shared::OfferBadgeBehaviour> _premiumCurrencyConversionBadge;
    Utils::Scope _starsRegistration;
    // One slot for the fade-in and the fade-out of the notice.
    TweenSlot _notificationTween;
};
}
