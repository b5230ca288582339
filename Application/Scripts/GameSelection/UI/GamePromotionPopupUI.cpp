/*
 * Puts two games side by side and turns the player's click into a stay-or-switch result. Titles
 * are set first from the handle, the slides of both games load at the same time, and the first
 * click on either button ends the idle phase.
 */
#include "Application/Scripts/GameSelection/UI/GamePromotionPopupUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(GamePromotionPopupUIRoot, UIRootWithResult, _currentGameButton, _currentGameTitle, _currentGameSlideShow,
          _promotedGameButton, _promotedGameTitle, _promotedGameSlideShow)

void GamePromotionPopupUIRoot::Init()
{
    _currentGameTitle->Set(Handle().CurrentGame.DisplayName());
    _promotedGameTitle->Set(Handle().PromotedGame.DisplayName());
}

Task<> GamePromotionPopupUIRoot::LoadAssets(CancellationToken ct)
{
    co_await WhenAll(ShowGameSlides(*_currentGameSlideShow, Handle().CurrentGame, ct),
                     ShowGameSlides(*_promotedGameSlideShow, Handle().PromotedGame, ct));
}

Task<GamePromotionPopupUIResult> GamePromotionPopupUIRoot::IdleWithResult(CancellationToken ct)
{
    const bool stays = co_await FirstClick(_currentGameButton, _promotedGameButton) == _currentGameButton;
    co_return stays ? GamePromotionPopupUIResult::Stay : GamePromotionPopupUIResult::TryNewGame;
}

bool GamePromotionPopupUIRoot::HandleAndroidBackButton()
{
    // Going back counts as a click on the running game, so the wait in IdleWithResult ends with
    // Stay.
    _currentGameButton->Click();
    return true;
}
}
