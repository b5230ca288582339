#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
class AudioSource;
class Button;
class ClipPlayer;
class Slider;
class Text;
class UIGroup;
}

namespace Corvalenta::Shared
{
class FlyingCoins;
}

namespace Corvalenta::RiruRazadav
{
class BlockTypeButton;
class HintPanel;
class RiruRazadavEngine;

class RiruRazadavUIHandle final : public Application::UIHandle
{
public:
    explicit RiruRazadavUIHandle(ReadOnlyProperty<bool> shouldClose) : ShouldClose(std::move(shouldClose)) {}

    std::string_view AddressableKey() const override { return "RiruRazadav/GameUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> ShouldClose;
};

// The HUD, which is controlled by the level's engine. Its buttons can be touched only while the game panel is visible.
class RiruRazadavUI final : public Application::UIRoot<RiruRazadavUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetUp(RiruRazadavEngine& engine);
    void UpdateUI(int coinCount, int villagerCount, int nextBlockCost);
    // `level` counts from 0.
    void SetLevelNumber(int level);
    // Shows the buttons for the colors, one after the other: none in the first level, two in the second, and then one
    // more with each level until there are no more colors.
    void CreateBlockButtons(int level);
    void ButtonSetColor(int colorIndex);
    void HideEraseButton();
    void ShowGameUI();
    void HideGameUI(bool instantly = false);

    void UpdateTaskUI(int currentProgress, int requirement, std::string description);
    void ShowNewTask();
    void CompleteTask();
    void CompeleteLevel(); // not used: the card of the last task has left when the level ends

    void ShowNotEnoughCoinsPrompt();
    void ShowMaxHeightPrompt();
    void ShowTakenCellPrompt();
    void ShowWaitForCoinsPrompt();
    void HideWaitForCoinsPrompt();
    void ShowEraseLandPrompt();
    void HideEraseLandPrompt();
    void SetFreeLandHintShown(bool isShown);
    void SetFarmersHintShown(bool isShown);
    void ShowRotateTutorial();
    void HideRotateTutorial();

    // Lets a coin fly from a point of the world to the counter. When it lands, the engine gets `coinValue`.
    Task<> TweenCoin(Vector3 startPosition, int coinValue, float coinScale);

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Task<> CreateBlockButtonsRoutine(int level);
    void ToggleEraseMode();
    void LevelCompleteButton();

    Ref<Animator> _taskAnimator;
    Ref<Text> _taskDescription;
    Ref<Text> _taskProgress;
    Ref<Slider> _taskSlider;
    Ref<Shared::FlyingCoins> _flyingCoins;
    Ref<AudioSource> _coinAudio;
    Ref<Text> _coinCountText;
    Ref<ClipPlayer> _coinCountAnim;
    Ref<Text> _villagerCount;
    Ref<Text> _nextBlockCost;
    Ref<Text> _levelNumber;
    Ref<Button> _eraseButton;
    Ref<Node> _eraseModeIndicator;
    Ref<Button> _createButton;
    Ref<Button> _levelCompleteButton; // only visible with developer tools
    Ref<UIGroup> _gameUICanvasGroup;
    Ref<HintPanel> _waitForCoinsCanvasGroup;
    Ref<HintPanel> _eraseLandCanvasGroup;
    Ref<HintPanel> _freeLandHint;
    Ref<HintPanel> _farmersHint;
    Ref<HintPanel> _rotateTutorialCanvasGroup;
    Ref<ClipPlayer> _notEnoughCoinsPrompt;
    Ref<ClipPlayer> _maxHeightPromt;
    Ref<ClipPlayer> _takenCellPrompt;
    Template<BlockTypeButton> _buttonBlockTemplate;
    Ref<Node> _blockButtonsContainer;

    Ref<RiruRazadavEngine> _engine;
    std::vector<Ref<BlockTypeButton>> _blockButtons;
    TweenSlot _panelFade;
};
}
