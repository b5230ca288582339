/*
 * Shows the promoted game's name and banner and forwards the player's choice to the callbacks.
 * Closing depends on the close and stay buttons alone, so other ways out of the popup press one of
 * them in code.
 */
#include "Application/Scripts/GameSelection/UI/CrossPromotionPopupUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(CrossPromotionPopupUIRoot, UIRoot, _goToNewGameButton, _closeButton, _stayButton, _gameName, _gameBanner)

void CrossPromotionPopupUIRoot::Init()
{
    _gameName->Set(Handle().CrossPromotedGame.DisplayName());
    ShowGameBanner(*_gameBanner, Handle().CrossPromotedGame, DestructionToken()).Forget();
    _goToNewGameButton->Clicked.Subscribe(this, &CrossPromotionPopupUIRoot::GoToNewGame);
}

void CrossPromotionPopupUIRoot::GoToNewGame()
{
    const GameId& promoted = Handle().CrossPromotedGame.GetGameId();
    const bool isThereAlready = promoted == Handle().CurrentGame;
    Handle().Callbacks.OnGoToNewGame(Handle().CurrentGame, promoted);
    // The close button may be left unset, and then the popup stays open here.
    if (isThereAlready && _closeButton)
    {
        _closeButton->Click();
    }
}

Task<> CrossPromotionPopupUIRoot::Idle(CancellationToken ct)
{
    // The button that leads to the new game is left out on purpose: pressing it must not end the
    // popup by itself.
    co_await FirstClick(_closeButton, _stayButton);
}

bool CrossPromotionPopupUIRoot::HandleAndroidBackButton()
{
    // The back key counts as choosing to stay, and goes the same way as a tap on that button.
    _stayButton->Click();
    return true;
}
}
