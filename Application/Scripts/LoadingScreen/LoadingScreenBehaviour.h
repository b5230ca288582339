#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Sequence;
class Text;
}

namespace Corvalenta::Application
{
// The one cover that there is. It stands in the scene that the program begins with, and stays to its end. It moves on
// unscaled time.
class LoadingScreenBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Leaves nothing but the ground that all looks share, until the application is there.
    void PlayInitialTransition();
    // Who cancels it while it comes or goes sees it come or gone at once. Without a picture, or a title, the game's
    // look does without. Who asks for a game's look that is there, or on its way, only waits for it.
    Task<> PlayShowTransition(GamePicture gamePicture, std::string gameTitle, LoadingScreenType type,
                              CancellationToken ct);
    Task<> PlayHideTransition(CancellationToken ct);
    // Does nothing while the cover is there, even if it is about to go.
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
    Ref<Node> _gameIcon;
    Ref<Node> _loadingCircle;
    Ref<Text> _applicationNameLabel;
    Ref<Text> _applicationVersionLabel;

    GamePicture _gamePicture;
    int _runningShows = 0;
    bool _isGoing = false;
};
}
