/*
 * Fills the card of one game and keeps it in step with the game's lock state. Setup draws the
 * state as it is at that moment and then subscribes to the game's opening, which replaces the
 * locked look without a second Setup. A tap passes the id of the card's game to the callback that
 * Setup received.
 */
#include "Application/Scripts/GameSelection/UI/GameSelectionUIGameItem.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/UI/Utils/CountdownTimerBehaviour.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double LightUpSeconds = 0.5;
}

COMPONENT(GameSelectionUIGameItem, GameSelectionUIItem, _gameImageA, _gameImageB, _slideShow, _normalColor,
          _bannerLockedColor, _button, _nameLabel, _isNewBadge, _currentlyPlayingBadge, _tapToPlayObject, _lockIcon,
          _lockedLabel)

void GameSelectionUIGameItem::Setup(const GameUnlockingInfo& unlockInfo, bool isCurrentlyPlaying,
                                    std::function<void(const GameId&)> onGameSelected,
                                    const std::vector<GamePicture>& sprites, ITimeController& timeController)
{
    _gameId = unlockInfo.Id();
    _currentlyPlayingBadge->SetActive(isCurrentlyPlaying);
    _tapToPlayObject->SetActive(!isCurrentlyPlaying);
    _nameLabel->Set(unlockInfo.GameInfo->DisplayName());
    _isNewBadge->SetActive(false);
    _lockIcon->SetActive(!unlockInfo.IsUnlocked);
    for (const Ref<UIGroup>& image : {_gameImageA, _gameImageB})
    {
        image->SetTint(unlockInfo.IsUnlocked ? _normalColor : _bannerLockedColor);
    }
    // The id is copied into the handler here, so the callback needs no access to the card.
    _button->Clicked.Subscribe(this, std::bind_front(std::move(onGameSelected), _gameId));
    StartSpriteSlideShow(sprites);
    // A locked game may have no unlock time. It then shows the lock without a countdown.
    _lockedLabel->GetNode().SetActive(unlockInfo.UnlockTime.has_value());
    if (unlockInfo.UnlockTime)
    {
        _lockedLabel->Setup(*unlockInfo.UnlockTime, timeController);
    }
    unlockInfo.HasBecomeAvailable.Subscribe(this, &GameSelectionUIGameItem::OnHasBecomeAvailable);
}

void GameSelectionUIGameItem::StartSpriteSlideShow(const std::vector<GamePicture>& sprites)
{
    _slideShow->StartSlideShow(ToSlides(sprites));
}

void GameSelectionUIGameItem::OnHasBecomeAvailable()
{
    _lockIcon->SetActive(false);
    for (const Ref<UIGroup>& image : {_gameImageA, _gameImageB})
    {
        // Unscaled time lets the card light up even while game time is paused.
        ColorTo(*image, _normalColor, LightUpSeconds).On(TimeBase::Unscaled);
    }
    _lockedLabel->GetNode().SetActive(false);
    _isNewBadge->SetActive(true);
    _tapToPlayObject->SetActive(true);
}

Task<> GameSelectionUIGameItem::TryRunForceGameSelection(GameId forcedGame, IHighlightController& highlightController,
                                                         CancellationToken ct)
{
    // The cards of other games finish at once without touching the highlight.
    if (forcedGame == _gameId)
    {
        // The highlight is not awaited, because the wait for the tap must begin while it is
        // showing. The tap then takes it down.
        highlightController.Highlight(ct, {*Get<UIElement>()}).Forget();
        co_await NextClick(_button);
        highlightController.RemoveHighlight();
    }
}
}
