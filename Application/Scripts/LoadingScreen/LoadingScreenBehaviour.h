#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Sequence;
class Text;
}

namespace Corvalenta::Application
{
// The only loading cover. It stands in the first scene and lives until the program ends. Its transitions run on
// unscaled time, because a game may have stopped its own.
class LoadingScreenBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Hides all looks until one is requested. What remains is the background that they share.
    void PlayInitialTransition();
    // If `ct` is cancelled during a transition, the cover jumps to the end of that transition. The game-specific look
    // also works without a picture or a title. If that look is already shown for the same game, or about to be, the
    // task only waits until it is.
    Task<> PlayShowTransition(GamePicture gamePicture, std::string gameTitle, LoadingScreenType type,
                              CancellationToken ct);
    Task<> PlayHideTransition(CancellationToken ct);
    // Shows the cover at once. Does nothing if the cover is visible, even if it is fading out.
    void Enforce();

private:
    void ShowLook(std::optional<LoadingScreenType> type);
    void ShowGame(const GamePicture& picture, const std::string& title);
    bool ShowsGame(const GamePicture& picture, const std::string& title) const;

    Ref<Node> _primaryBackground;
    Ref<Node> _secondaryBackground;
    Ref<Node> _gameSpecificBackground;
    Ref<Node> _gameSpecificIcon; // holds the game's picture
    Ref<Node> _gameWithoutPicture;
    Ref<Text> _gameTitleLabel;
    Ref<Node> _gameBannerRect;
    Ref<Node> _gameIcon; // a gamepad, the same for all games
    Ref<Node> _loadingCircle;
    Ref<Text> _applicationNameLabel;
    Ref<Text> _applicationVersionLabel;

    GamePicture _gamePicture;
    int _runningShows = 0; // transitions that show the cover and have not ended
    bool _isGoing = false; // from the start of a fade-out until the cover is next requested
    TweenSlot _fadeOut;
};
}
