/*
 * Declares the root of the meta screen, which has no state of its own apart from references to its
 * widgets, since values and callbacks come from the handle. `Init` sets up displays and buttons
 * through two helpers and subscribes the two handlers that follow the highlight and focus mode.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaPassDisplay.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIHandle.h"

namespace Corvalenta
{
class Button;
class UIElement;
class UIGroup;
}

namespace Corvalenta::Application
{
class WalletDisplay;
}

namespace Corvalenta::Shared
{
class UniversalMetaMissionSystemDisplay;
class UniversalMetaUIGameSelectionLock;
class UniversalMetaUIStarPassDisplay;

// The meta screen: wallets, buttons and counters that are shown above a running game. Nothing in it runs per frame,
// because it is open all the time.
class UniversalMetaUIRoot final : public Application::UIRoot<UniversalMetaUIHandle>,
                                  public UniversalMetaPassDisplay::ICallbacks
{
public:
    // Comes from the `COMPONENT` line in the source file, which names all the references below. A
    // new one has to be added there too.
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    bool HandleAndroidBackButton() override;
    void OnTap() override { Handle().Callbacks.OnTapStarPass(); }

    void SetupProgress();
    void SetupButtons();
    void HighlightGameSelection(bool isRequired);
    void LayOutForFocusMode(bool isInFocusMode);

    Ref<Button> _gameSelectionButton;
    Ref<Button> _settingsButton;
    Ref<Node> _firstPurchaseBundleParent;
    Ref<Button> _firstPurchaseBundleButton;
    Ref<Node> _noAdsPurchaseBundleParent;
    Ref<Button> _noAdsPurchaseBundleButton;
    Ref<UIElement> _gameSelectionHighlightArea;
    Ref<UniversalMetaUIGameSelectionLock> _gameSelectionLock;
    Ref<UniversalMetaUIStarPassDisplay> _starPassDisplay;
    Ref<UniversalMetaMissionSystemDisplay> _missionSystemDisplay;
    Ref<Application::WalletDisplay> _boostTokensDisplay;
    Ref<Button> _boostTokensButton;
    Ref<Application::WalletDisplay> _premiumCurrencyDisplay;
    Ref<Button> _premiumCurrencyButton;
    Ref<Node> _gameSelectionNotification;
    Ref<UIGroup> _rightSideButtonsCanvasGroup;
    // Moved both by focus mode and by the highlight of the games button, so whoever moves it has
    // to stop its running tweens first.
    Ref<UIElement> _rightSideButtonsOffset;
    Ref<UIElement> _settingsButtonOffset;
};
}
