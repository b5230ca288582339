/*
 * Declares the game's screen and the handle that opens it. The handle carries the engine and the
 * icon controller from the game controller to the root, which reads them through `Handle()`. The
 * match reaches the root through its `HandleQuery` overloads: the direct ones finish within the
 * call, and the one for the results is a task that can be awaited. In the other direction, the
 * root calls the engine when a button is pressed.
 */
#pragma once

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Input/Input.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/RoziRuriz/Scripts/Match/IRoziRurizerEngine.h"
#include "Games/RoziRuriz/Scripts/UI/MatchQueries.h"
#include "Games/RoziRuriz/Scripts/UI/RivalPointer.h"
#include "Games/RoziRuriz/Scripts/UI/ScoreBoardRow.h"
#include "Shared/Scripts/Matches/BoostButton.h"
#include "Utils/Scope.h"

#include <vector>

namespace Corvalenta::RoziRuriz
{
class RoziRurizUIHandle final : public Application::UIHandle
{
public:
    RoziRurizUIHandle(IRoziRurizerEngine& engine, Application::ITweenedIconsController& tweenedIcons)
        : Engine(&engine), TweenedIconsController(tweenedIcons)
    {
    }

    std::string_view AddressableKey() const override { return "RoziRurizUI"; }
    // The joystick's screen was opened earlier and lies below this one, and it must go on working
    // during a match.
    bool IsBlockingLowerUI() const override { return false; }

    // Set once and used for as long as the screen is open; the root does not check it before a
    // call.
    const Ref<IRoziRurizerEngine> Engine;
    // Held by reference, so the controller must outlive the handle.
    Application::ITweenedIconsController& TweenedIconsController;
};

// The only screen of this game. Contains the menu, the display during a match, and the results.
class RoziRurizUIRoot final : public Application::UIRoot<RoziRurizUIHandle>,
                              public Application::IUIDirectQueryHandler<UpdateOpponentCount>,
                              public Application::IUIDirectQueryHandler<SwitchToGameplayUI>,
                              public Application::IUIDirectQueryHandler<AddABoostTime>,
                              public Application::IUIQueryHandler<ShowGameOverUI>,
                              public Application::IUIDirectQueryHandler<AddNameTag>,
                              public Application::IUIDirectQueryHandler<AddNotifier>,
                              public Application::IUIDirectQueryHandler<AddHint>,
                              public Application::IUIDirectQueryHandler<SetupScoreBoard>,
                              public Application::IUIDirectQueryHandler<AddCharacterToScoreBoard>
{
public:
    void Fields(FieldVisitor& visit) override;

    void HandleQuery(const UpdateOpponentCount& query) override;
    void HandleQuery(const SwitchToGameplayUI& query) override;
    void HandleQuery(const AddABoostTime& query) override;
    Task<> HandleQuery(ShowGameOverUI query, CancellationToken ct) override;
    void HandleQuery(const AddNameTag& query) override;
    void HandleQuery(const AddNotifier& query) override;
    void HandleQuery(const AddHint& query) override;
    void HandleQuery(const SetupScoreBoard& query) override;
    void HandleQuery(const AddCharacterToScoreBoard& query) override;

private:
    // Subscribes to the buttons and the touches, and shows the menu with everything else hidden.
    void Init() override;
    // Keeps the boost icon registered as a source until `ct` is cancelled.
    Task<> Idle(CancellationToken ct) override;
    // False leaves the button to others.
    bool HandleAndroidBackButton() override { return false; }

    void OnStartButtonPressed();
    void OnPauseButtonPressed();
    // Closes the pause menu when the player touches something outside the gameplay display.
    void OnFingerBegan(const Finger& finger);
    // Called at the start and again with each result, because the next arena changes when a match
    // ends.
    void AnnounceNextArena();
    // Takes the place of `last`, because several notices of one kind would cover the fight.
    void ShowNotice(const Template<Node>& look, Ref<Node>& last, const std::string& text, double seconds);

    Ref<Text> _opponentCountText;
    Ref<Button> _startButton;
    Ref<Button> _resultsContinueButton;
    Ref<Button> _pauseButton; // opens and closes `_pauseMenu`, while the match goes on
    Ref<Button> _quitButton;
    Ref<Node> _pauseMenu;
    Ref<Application::DefaultTweenedIconsUISource> _boostAIconSource;
    Ref<UIGroup> _menuUI;
    Ref<Node> _gameplayUI;
    Ref<Button> _boostButtonA;
    // Gains `BoostSeconds` with each boost and is stopped on the return to the menu.
    Ref<Shared::BoostButton> _boostCountdown;
    Ref<Node> _gameWonUI;
    Ref<Node> _gameLostUI;
    // Filled after won and lost matches alike.
    Ref<Text> _outcome;
    // Comes from the player's row on the scoreboard and not from `ShowGameOverUI`. It is empty
    // without stars.
    Ref<Text> _prize;
    // This text and the next three are filled together by `AnnounceNextArena`.
    Ref<Text> _arenaNumber;
    Ref<Text> _arenaName;
    Ref<Text> _arenaPromise;
    Ref<Text> _nextArena;
    Template<WorldAnchor> _nameTag;
    Ref<Node> _nameTagParent;
    Template<Node> _hitNotice;
    Template<Node> _killNotice;
    Template<Node> _hint;
    // Parent of all three kinds of notice. While it is inactive, a new notice is created but not
    // seen.
    Ref<Node> _notifierParent;
    // Needs the engine from `Init`; before that it does nothing.
    Ref<RivalPointer> _rivalPointer;
    Ref<Node> _scoreBoardUI;
    Template<RoziRurizLeaderboardEntryVisualsUI> _row;
    // The rows are created below this node, in the order of their ranks.
    Ref<Node> _entriesContainer;
    Ref<UIGroup> _fadedBG;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _wonSound;
    Asset<AudioClip> _lostSound;
    Asset<AudioClip> _boostSound;

    std::vector<Ref<RoziRurizLeaderboardEntryVisualsUI>> _scoreBoardEntries; // the row of rank 1 comes first
    // There is one slot for each kind, so a notice replaces its own kind and leaves the others.
    Ref<Node> _lastHitNotice;
    Ref<Node> _lastKillNotice;
    Ref<Node> _lastHint;
    // Shared by the darkening for the results and the brightening afterwards, since both change
    // `_fadedBG`.
    TweenSlot _backgroundFade;
    // Shared by the opening and the closing of the pause menu.
    TweenSlot _pauseMenuScale;
};
}
