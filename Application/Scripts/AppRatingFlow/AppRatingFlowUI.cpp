/*
 * Shows the rating popup and passes its clicks on. Init subscribes to the handle's properties, so
 * the controller decides which page is visible, and connects the buttons to the handle's
 * callbacks. Only the choice of stars is kept here, in _stars, until the send button reports it.
 * The popup lasts until IsOpen turns false, which Idle waits for.
 */
#include "Application/Scripts/AppRatingFlow/AppRatingFlowUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"

namespace Corvalenta::Application
{
COMPONENT(AppRatingFlowUIRoot, UIRootBase, _consentSection, _starSection, _thankYouSection, _thankYouWithRewardSection,
          _dimOverlay, _yesButton, _noButton, _sendButton, _closeButton, _claimButton, _starButtons, _starImages, _gray)

void AppRatingFlowUIRoot::Init()
{
    Handle().Status.Subscribe(this,
                              [this](AppRatingFlowUIState status)
                              {
                                  using enum AppRatingFlowUIState;
                                  _consentSection->SetActive(status == AskingConsent);
                                  _starSection->SetActive(status == GivingStars);
                                  _thankYouSection->SetActive(status == ThankYou);
                                  _thankYouWithRewardSection->SetActive(status == ThankYouWithReward);
                              });
    Handle().IsCloseButtonAvailable.Subscribe(this, [this](bool isOn) { _closeButton->GetNode().SetActive(isOn); });
    Handle().IsDimOverlayOn.Subscribe(this, [this](bool isOn) { _dimOverlay->SetActive(isOn); });

    // A reference to the handle's object and no local copy, since the buttons use it long after
    // Init has returned.
    auto& callbacks = Handle().Callbacks;
    _yesButton->Clicked.Subscribe(this, [&] { callbacks.OnConsentSelected(AppRatingConsentResponse::Accept); });
    _noButton->Clicked.Subscribe(this, [&] { callbacks.OnConsentSelected(AppRatingConsentResponse::Decline); });
    _sendButton->Clicked.Subscribe(this, [this, &callbacks] { callbacks.OnStarSelected(_stars); });
    _closeButton->Clicked.Subscribe(this, [&] { callbacks.OnCloseRequested(); });
    _claimButton->Clicked.Subscribe(this, [&] { callbacks.OnClaim(); });

    // Button i gives i + 1 stars, so both lists must have the same order, and no button may lack
    // its image.
    for (std::size_t i = 0; i < _starButtons.size(); ++i)
    {
        _starImages[i]->SetColor(_gray);
        _starButtons[i]->Clicked.Subscribe(this, [this, i] { HandleStarSelected(static_cast<int>(i) + 1); });
    }
    // Nothing can be sent before a star is chosen.
    _sendButton->SetInteractable(false);
}

void AppRatingFlowUIRoot::HandleStarSelected(int stars)
{
    _stars = stars;
    _sendButton->SetInteractable(true);
    // With 3 stars the images 0 to 2 turn white and the rest gray, so a lower choice later takes
    // stars back.
    for (std::size_t i = 0; i < _starImages.size(); ++i)
    {
        _starImages[i]->SetColor(static_cast<int>(i) < stars ? Color::White : _gray);
    }
}

Task<> AppRatingFlowUIRoot::Idle(CancellationToken ct)
{
    co_await First(Handle().IsOpen, [](bool isOpen) { return !isOpen; });
}
}
