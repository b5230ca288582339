/*
 * Shows the state of a level and passes the player's choices back to the engine. Numbers, tasks
 * and prompts are pushed in from outside, while the chosen color, the erase mode and landed coins
 * go the other way through `_engine`. `SetUp` has to run before a button is touched, because it
 * stores that reference and subscribes the handlers. The tasks that wait test `_engine` again
 * afterwards, since it can be gone by then.
 */
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavUI.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Scripts/UI/BlockTypeButton.h"
#include "Games/RiruRazadav/Scripts/UI/HintPanel.h"
#include "Shared/Scripts/FlyingCoins/FlyingCoins.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::RiruRazadav
{
namespace
{
// The first level has no buttons for the colors. Up to this one (levels count from 0) they appear only after the first
// block, so that newcomers learn one thing at a time.
constexpr int LastGentleLevel = 2;
constexpr Color TooDear{1, 0, 0, 1};
constexpr double PanelFadeSeconds = 1;
}

COMPONENT(RiruRazadavUI, UIRoot, _taskAnimator, _taskDescription, _taskProgress, _taskSlider, _flyingCoins, _coinAudio,
          _coinCountText, _coinCountAnim, _villagerCount, _nextBlockCost, _levelNumber, _eraseButton,
          _eraseModeIndicator, _createButton, _levelCompleteButton, _gameUICanvasGroup, _waitForCoinsCanvasGroup,
          _eraseLandCanvasGroup, _freeLandHint, _farmersHint, _rotateTutorialCanvasGroup, _notEnoughCoinsPrompt,
          _maxHeightPromt, _takenCellPrompt, _buttonBlockTemplate, _blockButtonsContainer)

void RiruRazadavUI::Init()
{
    LogInfo("Game UI Loaded");
    _levelCompleteButton->GetNode().SetActive(Engine::Current().Options().HasDeveloperTools);
    // The HUD starts out invisible and lets touches through until `ShowGameUI` is called.
    HideGameUI(/*instantly=*/true);
}

Task<> RiruRazadavUI::Idle(CancellationToken ct)
{
    // No button in here ends the UI. It stays until the property given to the handle turns true.
    co_await First(Handle().ShouldClose, [](bool shouldClose) { return shouldClose; });
}

void RiruRazadavUI::SetUp(RiruRazadavEngine& engine)
{
    _engine = engine;
    _eraseButton->Clicked.Subscribe(this, &RiruRazadavUI::ToggleEraseMode);
    // Both buttons share one handler. `ToggleEraseMode` shows the create button while erasing, so
    // it serves as the way back to building.
    _createButton->Clicked.Subscribe(this, &RiruRazadavUI::ToggleEraseMode);
    _levelCompleteButton->Clicked.Subscribe(this, &RiruRazadavUI::LevelCompleteButton);
}

void RiruRazadavUI::UpdateUI(int coinCount, int villagerCount, int nextBlockCost)
{
    _coinCountText->Set(coinCount);
    _coinCountAnim->Play();
    _villagerCount->Set(villagerCount);
    _nextBlockCost->Set(nextBlockCost);
    // A cost equal to the coins can still be paid: with 10 coins a block for 10 is white, and one
    // for 11 is red.
    _nextBlockCost->SetColor(coinCount >= nextBlockCost ? Color::White : TooDear);
}

void RiruRazadavUI::SetLevelNumber(int level)
{
    // Level 0 is shown as 1. The addition saturates, so the largest int stays as it is instead of
    // overflowing.
    _levelNumber->Set(Utils::AddSaturated(level, 1));
}

void RiruRazadavUI::CreateBlockButtons(int level)
{
    if (level > 0)
    {
        CreateBlockButtonsRoutine(level).Forget();
    }
}

Task<> RiruRazadavUI::CreateBlockButtonsRoutine(int level)
{
    if (level > LastGentleLevel)
    {
        co_await Delay(1);
    }
    // Levels 1 and 2 look once a second whether a block has been placed. Later levels skip this
    // loop and have only waited the single second above.
    while (level <= LastGentleLevel && _engine && _engine->LevelBlocks().empty())
    {
        co_await Delay(1);
    }
    // Level 1 gives the types 0 and 1, and level 5 gives 0 to 5 unless the templates run out
    // first. The engine is tested in each round because a round ends with a wait.
    for (int type = 0; _engine && type <= level && type < std::ssize(_engine->BlockTemplates); ++type)
    {
        // With four templates, level 3 marks type 3 as new. Level 4 creates the types 0 to 3 again
        // and marks none, since none equals 4.
        const bool isNewColor = type == level; // levels count from 0, and the first ones add a color each
        BlockTypeButton& button = _buttonBlockTemplate.Instantiate(*_blockButtonsContainer);
        SetUpPart(button.GetNode());
        button.Setup(type, _engine->BlockTemplates[type]->UIColor, *this, isNewColor);
        // The buttons are added in the order of their types, so a button's position in the list is
        // its color index. `ButtonSetColor` relies on that, so the list must be filled only once.
        _blockButtons.emplace_back(button);
        // Only the first button starts selected. One that appears after the player has already
        // chosen comes in unselected and leaves that choice alone.
        type == 0 ? button.Select() : button.Unselect();
        co_await Delay(0.1);
    }
}

void RiruRazadavUI::ButtonSetColor(int colorIndex)
{
    for (int type = 0; type < std::ssize(_blockButtons); ++type)
    {
        type == colorIndex ? _blockButtons[type]->Select() : _blockButtons[type]->Unselect();
    }
    _engine->SetBlockIndex(colorIndex);
}

void RiruRazadavUI::ToggleEraseMode()
{
    // The indicator's active flag is the UI's only record of the mode, and the engine is told to
    // toggle, not which mode to take. Both must therefore start in agreement and change together
    // here.
    const bool isErasing = !_eraseModeIndicator->IsSelfActive();
    _eraseModeIndicator->SetActive(isErasing);
    _createButton->GetNode().SetActive(isErasing);
    _engine->ToggleEraseMode();
}

void RiruRazadavUI::HideEraseButton()
{
    _eraseButton->GetNode().SetActive(false);
}

void RiruRazadavUI::LevelCompleteButton()
{
    _taskAnimator->SetTrigger("Hide");
    _engine->CompleteLevel();
}

void RiruRazadavUI::ShowGameUI()
{
    // Touches count from the start of the fade in, and `HideGameUI` likewise refuses them from the
    // start of the fade out, so a panel on its way out no longer reacts.
    _gameUICanvasGroup->SetLettingTouchesThrough(false);
    _panelFade = FadeTo(*_gameUICanvasGroup, 1, PanelFadeSeconds);
}

void RiruRazadavUI::HideGameUI(bool instantly)
{
    _gameUICanvasGroup->SetLettingTouchesThrough(true);
    _panelFade = FadeTo(*_gameUICanvasGroup, 0, PanelFadeSeconds);
    if (instantly)
    {
        _panelFade.Complete();
    }
}

void RiruRazadavUI::UpdateTaskUI(int currentProgress, int requirement, std::string description)
{
    _taskDescription->Set(std::move(description));
    // The text is capped at the goal: 12 of 10 reads "10/10". The slider gets the plain ratio, and
    // the casts keep its fraction, so that 3 of 4 gives 0.75 and not 0.
    _taskProgress->Set(fmt::format("{}/{}", std::min(currentProgress, requirement), requirement));
    _taskSlider->Set(static_cast<float>(currentProgress) / static_cast<float>(requirement));
}

void RiruRazadavUI::ShowNewTask()
{
    _taskAnimator->SetTrigger("Appear");
}

void RiruRazadavUI::CompleteTask()
{
    HideGameUI();
    _taskAnimator->SetTrigger("Complete");
}

void RiruRazadavUI::CompeleteLevel()
{
    HideGameUI();
    _taskAnimator->SetTrigger("Level Complete");
}

void RiruRazadavUI::ShowNotEnoughCoinsPrompt()
{
    _notEnoughCoinsPrompt->Play();
}

void RiruRazadavUI::ShowMaxHeightPrompt()
{
    _maxHeightPromt->Play();
}

void RiruRazadavUI::ShowTakenCellPrompt()
{
    _takenCellPrompt->Play();
}

void RiruRazadavUI::SetFreeLandHintShown(bool isShown)
{
    isShown ? _freeLandHint->Show() : _freeLandHint->Hide();
}

void RiruRazadavUI::SetFarmersHintShown(bool isShown)
{
    isShown ? _farmersHint->Show() : _farmersHint->Hide();
}

void RiruRazadavUI::ShowWaitForCoinsPrompt()
{
    _waitForCoinsCanvasGroup->Show();
}

void RiruRazadavUI::HideWaitForCoinsPrompt()
{
    _waitForCoinsCanvasGroup->Hide();
}

void RiruRazadavUI::ShowEraseLandPrompt()
{
    _eraseLandCanvasGroup->Show();
}

void RiruRazadavUI::HideEraseLandPrompt()
{
    _eraseLandCanvasGroup->Hide();
}

void RiruRazadavUI::ShowRotateTutorial()
{
    _rotateTutorialCanvasGroup->Show();
}

void RiruRazadavUI::HideRotateTutorial()
{
    _rotateTutorialCanvasGroup->Hide();
}

Task<> RiruRazadavUI::TweenCoin(Vector3 startPosition, int coinValue, float coinScale)
{
    co_await _flyingCoins->Fly(startPosition, coinScale);
    // The flight takes time. If the engine is gone when the coin lands, there is neither a sound
    // nor a payment.
    if (_engine)
    {
        // The volume follows the square of the scale: 0.5 for a coin of scale 1, and 0.125 for one
        // of scale 0.5.
        _coinAudio->Volume = 0.5f * coinScale * coinScale;
        _coinAudio->Play();
        _engine->ChangeCoinCount(coinValue, /*saveCoins=*/true);
    }
}
}
