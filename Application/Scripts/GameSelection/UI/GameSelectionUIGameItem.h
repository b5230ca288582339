/*
 * Declares a list card that adds the contents of one game to the fading of its base class. Setup
 * must run before the card is used, since the id, the tap handler and the subscription to the
 * game's opening all come from it.
 */
#pragma once

#include "Application/Scripts/GameSelection/GameUnlockingInfo.h"
#include "Application/Scripts/GameSelection/UI/GameSelectionUIItem.h"
#include "Engine/Math/Color.h"

#include <functional>
#include <vector>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class CountdownTimerBehaviour;
class ImageSlideShow;
class ITimeController;

// The card of a game. It is dark while the game is locked, and lights up when the game opens.
class GameSelectionUIGameItem final : public GameSelectionUIItem
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const GameUnlockingInfo& unlockInfo, bool isCurrentlyPlaying,
               std::function<void(const GameId&)> onGameSelected, const std::vector<GamePicture>& sprites,
               ITimeController& timeController);
    void StartSpriteSlideShow(const std::vector<GamePicture>& sprites);
    // Compares with the id that Setup stored, so it has no effect on a card of another game.
    Task<> TryRunForceGameSelection(GameId forcedGame, IHighlightController& highlightController,
                                    CancellationToken ct) override;

private:
    void OnHasBecomeAvailable();

    Ref<UIGroup> _gameImageA;
    Ref<UIGroup> _gameImageB;
    Ref<ImageSlideShow> _slideShow;
    // Tint of the pictures while the game is open. When a locked game opens, they fade from the
    // locked tint to this one.
    Color _normalColor = Color::White;
    Color _bannerLockedColor;
    Ref<Button> _button;
    Ref<Text> _nameLabel;
    Ref<Node> _isNewBadge;
    Ref<Node> _currentlyPlayingBadge;
    Ref<Node> _tapToPlayObject;
    Ref<Node> _lockIcon;
    Ref<CountdownTimerBehaviour> _lockedLabel;
};
}
