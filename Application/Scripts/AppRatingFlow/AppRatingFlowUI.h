/*
 * Defines what the rating popup's screen and its controller know of each other. State flows one
 * way: the controller changes the properties, and the screen sees them through the handle as
 * read-only values. Choices flow the other way, as calls on `ICallbacks` for consent, stars,
 * claiming and closing. The root has one section node for each value of `AppRatingFlowUIState`, so
 * a new state needs a new section as well.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Math/Color.h"

namespace Corvalenta
{
class Button;
class Image;
}

namespace Corvalenta::Application
{
enum class AppRatingFlowUIState
{
    AskingConsent = 0,
    GivingStars = 1,
    ThankYou = 2,
    ThankYouWithReward = 3
};

enum class AppRatingConsentResponse
{
    Accept = 0,
    Decline = 1
};

class AppRatingFlowUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnClaim() = 0;
        virtual void OnConsentSelected(AppRatingConsentResponse response) = 0;
        virtual void OnStarSelected(int stars) = 0;
        virtual void OnCloseRequested() = 0;

    protected:
        // Protected and not virtual, so nobody can delete the receiver through this interface. The
        // handle uses the receiver but never owns it.
        ~ICallbacks() = default;
    };

    // The controller changes these properties while the screen is open. Setting `isOpen` to false closes the screen.
    AppRatingFlowUIHandle(ReadOnlyProperty<bool> isCloseButtonAvailable, ReadOnlyProperty<bool> isOpen,
                          ReadOnlyProperty<AppRatingFlowUIState> status, ReadOnlyProperty<bool> isDimOverlayOn,
                          ICallbacks& callbacks)
        : IsCloseButtonAvailable(std::move(isCloseButtonAvailable)),
          IsOpen(std::move(isOpen)),
          Status(std::move(status)),
          IsDimOverlayOn(std::move(isDimOverlayOn)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/AppRatingFlow"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> IsCloseButtonAvailable;
    const ReadOnlyProperty<bool> IsOpen;
    const ReadOnlyProperty<AppRatingFlowUIState> Status;
    const ReadOnlyProperty<bool> IsDimOverlayOn;
    // A plain reference: the receiver must live at least as long as this handle.
    ICallbacks& Callbacks;
};

class AppRatingFlowUIRoot final : public UIRoot<AppRatingFlowUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    // Does nothing itself with the back button; in particular, `OnCloseRequested` is not called
    // from here.
    bool HandleAndroidBackButton() override { return false; }
    void HandleStarSelected(int stars);

    Ref<Node> _consentSection;
    Ref<Node> _starSection;
    Ref<Node> _thankYouSection;
    Ref<Node> _thankYouWithRewardSection;
    Ref<Node> _dimOverlay;
    Ref<Button> _yesButton;
    Ref<Button> _noButton;
    Ref<Button> _sendButton;
    Ref<Button> _closeButton;
    Ref<Button> _claimButton;
    // One button and one image for each star, from the first to the last.
    std::vector<Ref<Button>> _starButtons;
    // Runs parallel to `_starButtons`: the same index means the same star, so both lists need the
    // same length and order.
    std::vector<Ref<Image>> _starImages;
    Color _gray{0.5f, 0.5f, 0.5f};

    int _stars = 0;
};
}
