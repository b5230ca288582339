/*
 * Connects the data of the handle to the widgets of the meta screen. `Init` makes the
 * subscriptions once, and from then on the screen only reacts: values switch nodes on and off,
 * clicks go to the callbacks, and focus mode slides and fades the buttons. The highlight of the
 * games button and the layout for focus mode both move the offset of the right side, so each of
 * them stops a running slide before it starts its own move.
 */
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIRoot.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/UI/Utils/WalletDisplay.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaMissionSystemDisplay.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIGameSelectionLock.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIStarPassDisplay.h"

#include <algorithm>

namespace Corvalenta::Shared
{
namespace
{
constexpr float FocusDistance = 210; // how far buttons slide to be out of the picture
constexpr float Swing = 21.1f;       // how far the slide moves back at its beginning, and beyond its end
constexpr double FocusSeconds = 0.5;
constexpr float FocusOpacity = 0.4f; // of buttons that stay in sight

// Focus mode may change again before a slide has ended, and the next one swings back from wherever that had stopped.
// Without limits the buttons would gradually move into the picture.
void Slide(UIElement& offset, Vector2 direction, bool isOut)
{
    // Two tweens on one offset would fight over its position. The new one starts from wherever the
    // old one has left it.
    KillTweens(offset);
    // Animates one number, the distance along `direction`. The getter projects the position on the
    // direction and the setter multiplies it back, so for {0, 1} a way of 210 becomes {0, 210}.
    // This needs a direction of length 1, or the getter would not return what was set. The clamp
    // allows -21.1 to 231.1, which leaves room for the swing at both ends.
    TweenValue(
        offset, [&offset, direction] { return glm::dot(offset.AnchoredPosition(), direction); },
        [&offset, direction](float way)
        { offset.SetAnchoredPosition(direction * std::clamp(way, -Swing, FocusDistance + Swing)); },
        isOut ? FocusDistance : 0, FocusSeconds)
        .Eased(Ease::InOutBack)
        .On(TimeBase::Unscaled);
}
}

COMPONENT(UniversalMetaUIRoot, UIRoot, _gameSelectionButton, _settingsButton, _firstPurchaseBundleParent,
          _firstPurchaseBundleButton, _noAdsPurchaseBundleParent, _noAdsPurchaseBundleButton,
          _gameSelectionHighlightArea, _gameSelectionLock, _starPassDisplay, _missionSystemDisplay, _boostTokensDisplay,
          _boostTokensButton, _premiumCurrencyDisplay, _premiumCurrencyButton, _gameSelectionNotification,
          _rightSideButtonsCanvasGroup, _rightSideButtonsOffset, _settingsButtonOffset)

void UniversalMetaUIRoot::Init()
{
    const UniversalMetaUIHandle& handle = Handle();
    SetupProgress();
    _firstPurchaseBundleParent->ActiveWhile(handle.IsFirstPurchaseBundleButtonShown);
    _noAdsPurchaseBundleParent->ActiveWhile(handle.IsNoAdsPurchaseButtonShown);
    SetupButtons();
    _boostTokensDisplay->Setup(handle.BoostTokenAmount, handle.TweenedIcons, handle.BoostTokensTargetKey,
                               handle.BoostTokensSourceKey);
    _premiumCurrencyDisplay->Setup(handle.PremiumCurrencyAmount, handle.TweenedIcons, handle.PremiumCurrencyTargetKey,
                                   handle.PremiumCurrencySourceKey);
    handle.IsGameSelectionHighlightRequired.Subscribe(this, &UniversalMetaUIRoot::HighlightGameSelection);
    handle.IsInFocusMode.Subscribe(this, &UniversalMetaUIRoot::LayOutForFocusMode);

    // New games count only while the button is unlocked: required and locked together give false.
    // The shop and customization are added after that, so either of them can show the notification
    // on a locked button.
    const auto hasNewGames =
        AndLatest(handle.IsGameSelectionNotificationRequired, NotLatest(handle.IsGameSelectionButtonLocked));
    _gameSelectionNotification->ActiveWhile(
        OrLatest(hasNewGames, handle.IsShopNotificationRequired, handle.IsCustomizationNotificationRequired));
    _gameSelectionLock->GetNode().ActiveWhile(handle.IsGameSelectionButtonLocked);
    _gameSelectionButton->GetNode().SetActive(handle.IsGameSelectionAvailable);
}

void UniversalMetaUIRoot::SetupProgress()
{
    const UniversalMetaUIHandle& handle = Handle();
    // The last of the inputs makes this root the receiver of the display's callbacks, which is how
    // a tap on the counter gets to `OnTapStarPass`.
    _starPassDisplay->Setup(handle.CurrentMissionRoadStep,
                            {handle.ClaimableMissionRoadRewardsCount, handle.IsMissionRoadHighlightRequired,
                             handle.IsInFocusMode, handle.Highlights, handle.TweenedIcons,
                             handle.MissionRoadPointsTargetKey, *this});
    _missionSystemDisplay->Setup(handle.MissionState, handle.GameInfos, handle.IsInFocusMode);
    _missionSystemDisplay->Press.Subscribe(this, [this] { Handle().Callbacks.OnTapMissionButton(); });
}

void UniversalMetaUIRoot::SetupButtons()
{
    using Callbacks = UniversalMetaUIHandle::ICallbacks;
    // Takes a pointer to a member function, so one helper serves all the plain buttons. The click
    // handler copies `callback`, because it runs long after this method has returned, and it asks
    // the handle for the callbacks at each click.
    const auto forward = [this](const Ref<Button>& button, void (Callbacks::*callback)())
    { button->Clicked.Subscribe(this, [this, callback] { (Handle().Callbacks.*callback)(); }); };

    forward(_firstPurchaseBundleButton, &Callbacks::OpenFirstPurchaseUpsell);
    forward(_noAdsPurchaseBundleButton, &Callbacks::OpenNoAdsPurchaseUpsell);
    forward(_gameSelectionButton, &Callbacks::OnGameSelectionButton);
    forward(_settingsButton, &Callbacks::OnSettingsButton);
    forward(_boostTokensButton, &Callbacks::OnBoostTokensButton);
    forward(_premiumCurrencyButton, &Callbacks::OnPremiumCurrencyButton);
}

bool UniversalMetaUIRoot::HandleAndroidBackButton()
{
    // In focus mode the press is swallowed: the result is true as well, but no callback runs.
    if (!Handle().IsInFocusMode)
    {
        Handle().Callbacks.OnBackButton();
    }
    return true;
}

void UniversalMetaUIRoot::HighlightGameSelection(bool isRequired)
{
    if (!isRequired)
    {
        Handle().Highlights.RemoveHighlight();
        return;
    }
    // The buttons may still be sliding back from focus mode, and the highlight needs the games
    // button at its final place. So the slide is stopped, and completing the new tween at once
    // turns it into a jump, for example from 120 straight to 0.
    KillTweens(*_rightSideButtonsOffset);
    AnchoredMoveXTo(*_rightSideButtonsOffset, 0, 0).Complete();
    // The token ties the highlight to the life of this screen. Nothing waits for the task.
    Handle().Highlights.Highlight(DestructionToken(), {_gameSelectionHighlightArea}).Forget();
}

void UniversalMetaUIRoot::LayOutForFocusMode(bool isInFocusMode)
{
    // The two offsets move along different axes, the right side along x and the settings button
    // along y. At rest both are at 0 on their axis.
    Slide(*_rightSideButtonsOffset, {1, 0}, isInFocusMode);
    Slide(*_settingsButtonOffset, {0, 1}, isInFocusMode);

    FadeTo(*_rightSideButtonsCanvasGroup, isInFocusMode ? 0 : 1, FocusSeconds).On(TimeBase::Unscaled);
    // Touches are switched at once and do not wait for the fade, so they already pass through
    // these buttons while the buttons are still fading out.
    _rightSideButtonsCanvasGroup->SetInteractable(!isInFocusMode);
    _rightSideButtonsCanvasGroup->SetLettingTouchesThrough(isInFocusMode);

    for (const Ref<Button>& button : {_settingsButton, _boostTokensButton, _premiumCurrencyButton})
    {
        // Focus mode may last only as long as a touch. Buttons that turned gray at once would flicker then.
        UIGroup& look = button->GetNode().GetOrAdd<UIGroup>();
        look.SetInteractable(!isInFocusMode);
        // The curve starts slowly, which is what hides short touches. After 0.1 of 0.5 seconds it
        // has covered 0.2 * 0.2 = 0.04 of the way from 1 to 0.4, so the opacity is still about
        // 0.98.
        FadeTo(look, isInFocusMode ? FocusOpacity : 1, FocusSeconds).Eased(Ease::InQuad).On(TimeBase::Unscaled);
    }
}
}
