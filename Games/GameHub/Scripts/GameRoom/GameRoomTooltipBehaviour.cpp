/*
 * Drives the card over one room. `SetupAsync` must come first, because the other steps use the
 * room and the screen's contents that it stores. After that the room itself drives the card:
 * changes of its lock, end time or game refresh the panels, and a loop updates the countdown while
 * it is locked. Button presses go out through the callbacks and change nothing on the card
 * directly; their effect comes back as a change of the room. Whether the card is open or covered
 * is decided from outside.
 */
#include "Games/GameHub/Scripts/GameRoom/GameRoomTooltipBehaviour.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/GameHub/Scripts/GameRoom/BuildTimer.h"
#include "Utils/Scene/KeepOnScreen.h"
#include "Utils/Scene/Nodes.h"
#include "Utils/Values/TimerText.h"

#include <algorithm>
#include <optional>
#include <string>
#include <utility>

namespace Corvalenta::GameHub
{
using namespace Application;

namespace
{
// The card can lag behind the clock by this much: the build button may appear up to half a second
// after the time has run out.
constexpr double SecondsBetweenUpdates = 0.5;
constexpr double OpenSeconds = 0.3;
}

COMPONENT(GameRoomTooltipBehaviour, Component, _assignGameButton, _playGameButton, _playGameVisitingButton,
          _removeGameButton, _buildButton, _skipTimerButton, _watchAdButton, _assignGameButtonHighlightRect,
          _playGameButtonHighlightRect, _playGameVisitingButtonHighlightRect, _buildButtonHighlightRect,
          _displayNameLabel, _displayNameVisitingLabel, _gameBanner, _gameBannerVisiting, _gameIcon, _maximizedGroup,
          _minimizedGroup, _maximizedTimerText, _maximizedTimerFillImage, _minimizedTimerText, _minimizedTimerFillImage,
          _skipPriceLabel, _noGameAssignedMinimized, _plus, _gameAssignedMinimized, _noGameAssignedMaximized,
          _gameAssignedMaximized, _gameAssignedVisitingMaximized, _gameAssignedNewBadgeMinimized,
          _gameAssignedNewBadgeMaximized, _gameAssignedOwnedBadgeMaximized, _roomUnlockingMinimized,
          _roomUnlockingMaximized, _soundGenerator, _finishBuildingClip, _removeGameClip)

void GameRoomTooltipBehaviour::OnCreated()
{
    // These are the end values of `SetMaximized(false)`, set without a tween, so the card starts
    // closed and the first opening grows from zero.
    _maximizedGroup->SetOpacity(0);
    _maximizedGroup->GetNode().SetLocalScale(0);
    _minimizedGroup->SetOpacity(1);
}

Task<> GameRoomTooltipBehaviour::SetupAsync(const GameRoomTooltipOverlayUIHandle::Contents& shown,
                                            const RoomState& room, CancellationToken ct)
{
    // Both pointers are stored before anything else, since the handlers and refreshes below
    // dereference them without a check.
    _shown = &shown;
    _room = &room;
    ConnectButtons();
    _plus->ActiveWhile(shown.HasGameToOffer);
    room.IsLocked().OnChange(this, &GameRoomTooltipBehaviour::RefreshState);
    // `RefreshState` begins with the remaining time, so a moved end time shows at once and not
    // only at the next step of the timer loop.
    room.UnlockEndTime().OnChange(this, &GameRoomTooltipBehaviour::RefreshState);
    room.AssignedGame().OnChange(this,
                                 [this]
                                 {
                                     // The panels switch at once, while the pictures follow in a
                                     // detached task, because a change handler cannot wait for
                                     // them.
                                     RefreshState();
                                     ChangeAssignedGame().Forget();
                                 });
    // The panels are set before the wait below, so the card already shows the right state while
    // its pictures load.
    RefreshState();
    RunUnlockTimer().Forget();
    // Awaited, unlike the call in the handler above, so the overlay's `Show`, which waits for all
    // setups, also covers the first pictures.
    co_await ChangeAssignedGame();
}

void GameRoomTooltipBehaviour::ConnectButtons()
{
    using ICallbacks = GameRoomTooltipOverlayUIHandle::ICallbacks;
    // The handler outlives this function, so it captures the member pointer by value. It reads
    // `_shown` and `_room` at the time of the click.
    const auto connect = [this](const Ref<Button>& button, void (ICallbacks::*callback)(const RoomState&))
    { button->Clicked.Subscribe(this, [this, callback] { (_shown->Callbacks.*callback)(*_room); }); };

    connect(_assignGameButton, &ICallbacks::OnAssignGame);
    connect(_playGameButton, &ICallbacks::OnPlayGame);
    // The visitor's panel has its own play button, but both lead to the same callback.
    connect(_playGameVisitingButton, &ICallbacks::OnPlayGame);
    connect(_removeGameButton, &ICallbacks::OnRemoveGame);
    connect(_buildButton, &ICallbacks::OnBuildRoom);
    connect(_skipTimerButton, &ICallbacks::OnSkipRoomUnlock);
    connect(_watchAdButton, &ICallbacks::OnWatchAd);
    _buildButton->Clicked.Subscribe(this, [this] { _soundGenerator->Play(_finishBuildingClip); });
    _removeGameButton->Clicked.Subscribe(this, [this] { _soundGenerator->Play(_removeGameClip); });
}

void GameRoomTooltipBehaviour::SetMaximized(bool isMaximized)
{
    // Takes effect at once and not when the fade ends. A closed card is only transparent, not
    // inactive, so it would otherwise catch touches meant for what lies below it.
    _maximizedGroup->SetLettingTouchesThrough(!isMaximized);
    // Opening takes the large card to opacity 1 and scale 1, and the sign to opacity 0 and scale
    // 1.5. Closing takes them to 0 and 0, and to 1 and 1.
    const float open = isMaximized ? 1 : 0;
    _currentTween = Sequence(*this)
                        .Append(FadeTo(*_maximizedGroup, open, OpenSeconds))
                        .Join(ScaleTo(*_maximizedGroup, open, OpenSeconds))
                        .Join(FadeTo(*_minimizedGroup, 1 - open, OpenSeconds))
                        .Join(ScaleTo(*_minimizedGroup, isMaximized ? 1.5f : 1.0f, OpenSeconds));
}

void GameRoomTooltipBehaviour::SetCovered(bool isCovered)
{
    // Fades the group of the whole card and has its own tween slot, so it can run beside the
    // opening or closing tween and leaves the choice between sign and large card alone.
    _covering = FadeTo(*Get<UIGroup>(), isCovered ? 0 : 1, OpenSeconds);
}

void GameRoomTooltipBehaviour::KeepSignClearOf(UIElement& area)
{
    _minimizedGroup->Get<Utils::KeepOnScreen>()->GiveWayTo(area);
}

UIElement& GameRoomTooltipBehaviour::PlayButtonHighlightRect() const
{
    // Follows the panel that `RefreshState` activated last, so the highlight lands on the play
    // button that is showing.
    return _gameAssignedVisitingMaximized->IsSelfActive() ? *_playGameVisitingButtonHighlightRect
                                                          : *_playGameButtonHighlightRect;
}

void GameRoomTooltipBehaviour::RefreshState()
{
    SetRemainingTime();

    // A locked room counts as neither empty nor playable. If it is not being built either, none of
    // these panels is active.
    const bool isEmpty = !_room->IsLocked() && !_room->HasGame();
    _noGameAssignedMaximized->SetActive(isEmpty);
    _noGameAssignedMinimized->SetActive(isEmpty);

    const bool isPlayable = !_room->IsLocked() && _room->HasGame();
    _gameAssignedMaximized->SetActive(isPlayable && !_shown->House.IsVisitorMode());
    _gameAssignedVisitingMaximized->SetActive(isPlayable && _shown->House.IsVisitorMode());
    _gameAssignedMinimized->SetActive(isPlayable);

    _roomUnlockingMinimized->SetActive(_room->IsBeingBuilt());
    _roomUnlockingMaximized->SetActive(_room->IsBeingBuilt());
}

Task<> GameRoomTooltipBehaviour::RunUnlockTimer()
{
    // The lock is checked again after each delay, so the loop ends by itself within one step of
    // the unlocking, and at once for a room that is already open.
    while (_room->IsLocked())
    {
        SetRemainingTime();
        co_await Delay(SecondsBetweenUpdates);
    }
}

void GameRoomTooltipBehaviour::SetRemainingTime()
{
    const std::optional<UtcTime>& endTime = _room->UnlockEndTime().Get();
    // Without an end time there is nothing to count, so the texts, fills and buttons keep their
    // last values.
    if (!endTime)
    {
        return;
    }
    // Becomes negative once the end time has passed, which is why the check for ready also accepts
    // values below zero.
    const TimeSpan remaining = *endTime - _shown->Time.UtcNow();
    const bool isReady = remaining <= TimeSpan{};
    const bool isFree = remaining <= FreeSkipLimit();

    const std::string text = isReady ? "Ready!" : Utils::ToShortenedTimerString(remaining);
    // The share of the time that is left: with 15 of 60 minutes remaining the fill is 0.25. The
    // clamp keeps it at 1 if more time remains than the full duration.
    const float fill = isReady ? 0 : static_cast<float>(std::clamp(remaining / _room->UnlockDuration(), 0.0, 1.0));
    _maximizedTimerText->Set(text);
    _minimizedTimerText->Set(text);
    _maximizedTimerFillImage->SetFill(fill);
    _minimizedTimerFillImage->SetFill(fill);

    _buildButton->GetNode().SetActive(isReady);
    _skipTimerButton->GetNode().SetActive(!isReady);
    _skipPriceLabel->Set(isFree ? "Free" : std::to_string(_shown->SkipTimerCost));
    // An ad is offered only while skipping costs something.
    _watchAdButton->GetNode().SetActive(!isFree && _shown->IsAdAvailable);
}

// Not a coroutine: badges and names are set by the time it returns, and the returned task covers
// only the pictures. The caller chooses whether to wait for it.
Task<> GameRoomTooltipBehaviour::ChangeAssignedGame()
{
    const std::optional<GameId>& gameId = _room->AssignedGame().Get();
    const bool hasBadge = gameId && _shown->House.IsVisitorMode();
    // The check of `gameId` comes first, so an empty optional is never dereferenced.
    const bool isOwned = gameId && std::ranges::count(_shown->GameUnlocking.GetUnlockedGames(), *gameId) > 0;
    // Badges appear only on a visit. A game that the player has unlocked gets the owned badge on
    // the large card and none on the sign; any other game gets the new badge on both.
    _gameAssignedNewBadgeMinimized->SetActive(hasBadge && !isOwned);
    _gameAssignedNewBadgeMaximized->SetActive(hasBadge && !isOwned);
    _gameAssignedOwnedBadgeMaximized->SetActive(hasBadge && isOwned);

    // The pictures of the previous game may still be loading.
    std::exchange(_loadingPictures, CancellationSource{}).Cancel();

    // A game that the provider has no info for takes the same path as no game at all.
    if (const IGameInfo* const game = gameId ? _shown->Games.GetGameInfo(*gameId) : nullptr)
    {
        _displayNameLabel->Set(game->DisplayName());
        _displayNameVisitingLabel->Set(game->DisplayName());
        // The token belongs to the source created just above, so the next change of game cancels
        // this loading and no other.
        return LoadPictures(*game, _loadingPictures.Token());
    }
    _displayNameLabel->Set("No Game Assigned");
    for (const Ref<Node>& frame : {_gameBanner, _gameBannerVisiting, _gameIcon})
    {
        Utils::DestroyChildren(*frame);
    }
    return {};
}

Task<> GameRoomTooltipBehaviour::LoadPictures(const IGameInfo& game, CancellationToken ct)
{
    // Both pictures load side by side, so the wait lasts as long as the slower one. Either can be
    // missing without holding back the other.
    const auto [banner, icon] = co_await WhenAll(game.LoadGameBanner(ct), game.LoadGameIcon(ct));
    if (banner)
    {
        // Same choice as in `RefreshState`, so the banner goes into the panel that is active in
        // this mode.
        ShowPicture(_shown->House.IsVisitorMode() ? *_gameBannerVisiting : *_gameBanner, Template<Node>(*banner));
    }
    if (icon)
    {
        ShowPicture(*_gameIcon, Template<Node>(*icon));
    }
}
}
