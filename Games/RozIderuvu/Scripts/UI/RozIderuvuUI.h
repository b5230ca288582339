/*
 * Declares the screen and the handle that opens it. The handle brings the engine and the icon
 * service to the screen, and the engine's messages come back as the structs of `ClimbQueries.h`.
 * Each message type has its own `IUIDirectQueryHandler` base and its own `HandleQuery` overload,
 * so a new message needs both. The references to nodes, texts and sounds are listed in `Fields`,
 * and the buttons must be set by the time `Init` subscribes to them.
 */
#pragma once

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/RozIderuvu/Scripts/Climb/IRozIderuvuEngine.h"
#include "Games/RozIderuvu/Scripts/UI/ClimbQueries.h"
#include "Shared/Scripts/Matches/BoostButton.h"

#include <string>

namespace Corvalenta::RozIderuvu
{
class RozIderuvuUIHandle final : public Application::UIHandle
{
public:
    RozIderuvuUIHandle(IRozIderuvuEngine& engine, Application::ITweenedIconsController& tweenedIcons)
        : Engine(&engine), TweenedIconsController(tweenedIcons)
    {
    }

    std::string_view AddressableKey() const override { return "RozIderuvuUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    // The screen knows the engine only through this interface, not as a `RozIderuvuEngine`.
    const Ref<IRozIderuvuEngine> Engine;
    Application::ITweenedIconsController& TweenedIconsController;
};

// The only screen of this game. Contains the start menu, the display during a climb, the offer to revive, and the
// result.
class RozIderuvuUIRoot final : public Application::UIRoot<RozIderuvuUIHandle>,
                               public Application::IUIDirectQueryHandler<ShowGameOverUI>,
                               public Application::IUIDirectQueryHandler<AddNameUI>,
                               public Application::IUIDirectQueryHandler<SetPlacementText>,
                               public Application::IUIDirectQueryHandler<AddBoostTime>,
                               public Application::IUIDirectQueryHandler<ShowReviveUI>,
                               public Application::IUIDirectQueryHandler<ReviveButtonResult>
{
public:
    void Fields(FieldVisitor& visit) override;

    void HandleQuery(const ShowGameOverUI& query) override;
    void HandleQuery(const AddNameUI& query) override;
    void HandleQuery(const SetPlacementText& query) override;
    void HandleQuery(const AddBoostTime& query) override;
    void HandleQuery(const ShowReviveUI& query) override;
    void HandleQuery(const ReviveButtonResult& query) override;

    // Returns "1st", "2nd" or "3rd", a number with "th" for all higher placements, and an empty text below 1.
    static std::string PlacementText(int placement);

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    // Reports the back button as not handled, whichever panel is open.
    bool HandleAndroidBackButton() override { return false; }

    void StartGame();
    void ContinueFromGameOverScreen();
    void OnReviveButtonPressed();
    void OnGiveUpButtonPressed();
    void ShowStartMenu();
    // Takes both as `Ref`, because either may be destroyed while it waits.
    Task<> HideNameAtDeath(Ref<WorldAnchor> label, Ref<RozIderuvuCharacter> climber);
    // Shows `panel` and hides the other three.
    void ShowPanel(const Ref<Node>& panel);
    // Lets touches go through the panel for one second. Players often keep tapping for a moment after their climb has
    // ended, and would press a button by accident.
    Task<> LetStrayTapsPass(UIGroup& panel);
    // The fade accompanies the result and the offer to revive. It goes away in the start menu and
    // after a successful revive.
    void ShowBottomFade(bool isShown);
    void ShowReviveLoading(bool isLoading);

    // `Alpinist` finds the five buttons by paths that end in these names, so look at those paths
    // when renaming one.
    Ref<Button> _startButton;
    Ref<Button> _continueFromGameOverButton;
    Ref<Button> _reviveButton;
    Ref<Button> _giveUpButton;
    Ref<Button> _boostButtonA;
    // Also serves as state: while it is active, `OnGiveUpButtonPressed` does nothing.
    Ref<Node> _reviveButtonLoading;
    Ref<Node> _startMenuUI;
    Ref<Node> _gameplayUI;
    Ref<Node> _gameOverUI;
    Ref<Node> _reviveUI;
    Ref<UIGroup> _bottomFade;
    Ref<Node> _gameWonObject;
    Ref<Node> _gameLostObject;
    Ref<Node> _winTrophy;
    Ref<Text> _winPlacementText;
    Ref<Text> _placementText;
    Ref<Node> _placementBadge;
    Ref<Text> _wonMatchesCount;
    // Instantiated under `_characterNameParent` for each `AddNameUI` message. The labels are faded
    // out at a climber's death, not destroyed.
    Template<WorldAnchor> _characterNameUI;
    Ref<Node> _characterNameParent;
    Ref<Shared::BoostButton> _boostCountdown;
    Ref<Application::DefaultTweenedIconsUISource> _boostAIconSource;
    // Plays the start sound only. The sounds for a win, a loss and a boost go through the `Sounds`
    // service, with a source of their own.
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _startSound;
    Asset<AudioClip> _wonSound;
    Asset<AudioClip> _lostSound;
    Asset<AudioClip> _boostSound;

    // Holds the latest fade of `_bottomFade`, in either direction. If an old fade-out were left
    // running, its end would switch off the node that a new fade-in had just shown.
    TweenSlot _fade;
};
}
