/*
 * Chooses which help a newcomer sees, and limits building while a step demands it. Each
 * measurement of `LevelTasks` runs `CheckFtueStep` and `CheckFieldHints`, which compare the task
 * and its progress with the island. The chosen step is kept in `_ftueStep`, which the marker and
 * the building restriction both read. Hints that wait for the player run as coroutines, and they
 * check the HUD again after the wait because it may have closed meanwhile.
 */
#include "Games/RiruRazadav/Scripts/Tasks/FirstTimePrompts.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/Scene/IslandCamera.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Scripts/Tasks/LevelTasks.h"
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavUI.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta::RiruRazadav
{
using FtueStep = RiruRazadavLevelData::FtueStep;

namespace
{
// Levels and tasks count from 0.
constexpr int RotateTutorialLevel = 1;
constexpr int RotateTutorialTask = 2;
constexpr float RotateTutorialDegrees = 30;
}

COMPONENT(FirstTimePrompts, Component, _engine, _island, _tasks, _camera, _ftueIndicator)

void FirstTimePrompts::SetUp(RiruRazadavUI& ui, bool hideTutorial)
{
    _ui = ui;
    _hideTutorial = hideTutorial;
    _ftueIndicator->SetActive(false);
    _tasks->Measured.Subscribe(this, &FirstTimePrompts::CheckFtueStep);
    _tasks->Measured.Subscribe(this, &FirstTimePrompts::CheckFieldHints);
}

void FirstTimePrompts::CheckFieldHints()
{
    const RiruRazadavLevelData::Task& task = _tasks->CurrentTask();
    const bool needsFields = task.Type == RiruRazadavLevelData::TaskType::FarmCount && !_tasks->IsCompletingTask();
    // Each storey has a villager. If they are as many as the free land, some of it lies behind houses.
    const bool hasLand = _island->OpenLandAmount() > std::max(task.Amount, _island->BuildingAmount());
    _ui->SetFreeLandHintShown(needsFields && !hasLand);
    _ui->SetFarmersHintShown(needsFields && hasLand);
}

void FirstTimePrompts::ShakeIndicator()
{
    // Finish a punch that is still running, so that quick taps don't start the next one from a
    // distorted scale.
    CompleteTweens(*_ftueIndicator);
    PunchScale(*_ftueIndicator, Vector3(0.4f), 0.4, /*vibration=*/4);
}

void FirstTimePrompts::AllowIndicator()
{
    _showFtueIndicator = true;
    // Check at once, because the next measurement may come only after the player has built
    // something.
    CheckFtueStep();
}

void FirstTimePrompts::OnEraseModeChanged()
{
    CheckFtueStep();
    CheckForErasePromt().Forget();
}

void FirstTimePrompts::CheckFtueStep()
{
    if (!_ui)
    {
        return;
    }
    // An empty step lifts the building restriction immediately, so this must be updated even when
    // no marker is to be shown.
    _ftueStep = _showFtueIndicator && !_hideTutorial ? FindStep() : std::nullopt;
    if (_ftueStep)
    {
        CheckForCoinsAndShowFtueCursor().Forget();
    }
    else
    {
        _ftueIndicator->SetActive(false);
    }
    // The exchange stands last, so the flag is set only when level and task fit. Further
    // measurements during the same task then don't start the hint again.
    if (_engine->LevelIndex() == RotateTutorialLevel && _tasks->TaskIndex() == RotateTutorialTask &&
        !std::exchange(_rotateTutorialStarted, true))
    {
        RotateTutorial().Forget();
    }
}

std::optional<FtueStep> FirstTimePrompts::FindStep() const
{
    std::optional<FtueStep> found;
    // Work on a copy, because the coordinates may be replaced below and the level's data must stay
    // as it is.
    for (FtueStep step : _engine->GetCurrentLevel().FtueSteps)
    {
        // The progress must match exactly: if it jumps from 1 to 3, a step for 2 is passed over.
        if (step.TaskIndex != _tasks->TaskIndex() || step.TaskProgress != _tasks->TaskProgress())
        {
            continue;
        }
        LogInfo("FTUE: Task: {} progress: {}", step.TaskIndex, step.TaskProgress);
        if (step.PlaceIndicatorOnHighestBuilding)
        {
            step.IndicatorCoordinates = _island->HighestCell() + Vector3Int(0, 1, 0);
        }
        if (_island->GetBlock(step.IndicatorCoordinates))
        {
            LogInfo("Alredy build on ftue coordinates!");
        }
        else if (CanBeFollowed(step))
        {
            found = step;
        }
    }
    return found;
}

bool FirstTimePrompts::CanBeFollowed(const FtueStep& step) const
{
    const Vector3Int cell = step.IndicatorCoordinates;
    // A cell at height 0 lies on the sea and needs no support. A cell at height 2 needs a block at
    // height 1.
    const bool hasFloor = cell.y == 0 || _island->GetBlock(cell - Vector3Int(0, 1, 0));
    return hasFloor && !MustEraseToBuild();
}

bool FirstTimePrompts::MustEraseToBuild() const
{
    // A player without coins but with a house only has to wait. Without a house erasing is the way
    // out, and `CanBeFollowed` then rejects the step, because a restricting step would forbid
    // erasing.
    return !_engine->CanPayForBlock() && _island->BuildingAmount() == 0;
}

Task<> FirstTimePrompts::CheckForCoinsAndShowFtueCursor()
{
    // If the coins suffice, the marker appears without a wait. Otherwise the step stays in force
    // during the wait, so a restriction still holds while the marker is hidden.
    if (!_engine->CanPayForBlock())
    {
        _ftueIndicator->SetActive(false);
        _ui->ShowWaitForCoinsPrompt();
        co_await WaitUntil([this] { return _engine->CanPayForBlock(); });
        if (_ui)
        {
            _ui->HideWaitForCoinsPrompt();
        }
    }
    // Read the step again, because it may have changed or ended during the wait.
    if (_ftueStep)
    {
        ShowIndicator(_ftueStep->IndicatorCoordinates);
    }
}

void FirstTimePrompts::ShowIndicator(Vector3Int cell)
{
    // Place the marker on what the player has to tap: the floor of the cell, or the sea.
    const Vector3 center = _island->CellCenter(cell);
    // A center at height 1.5 puts the marker at 1. A center at 0.2 would put it at -0.3, below the
    // sea, so it is raised to 0.
    _ftueIndicator->SetPosition(WithY(center, std::max(center.y - 0.5f, 0.0f)));
    _ftueIndicator->SetActive(!_engine->IsInEraseMode());
}

Task<> FirstTimePrompts::CheckForErasePromt()
{
    if (!_ui || !MustEraseToBuild())
    {
        co_return;
    }
    _ui->ShowEraseLandPrompt();
    // Either way out ends the hint: enough coins, perhaps from a refund, or the switch to erase
    // mode.
    co_await WaitUntil([this] { return _engine->CanPayForBlock() || _engine->IsInEraseMode(); });
    if (_ui)
    {
        _ui->HideEraseLandPrompt();
    }
}

Task<> FirstTimePrompts::RotateTutorial()
{
    _ui->ShowRotateTutorial();
    float twist = 0;
    // The degrees are summed with their sign: 20 one way and 20 back give 0, so the player has to
    // reach 30 in one direction. The subscription refers to a local variable and must not outlive
    // this coroutine.
    const Subscription turns = _camera->Turned.Subscribe([&twist](float degrees) { twist += degrees; });
    // Also end at the level's end, because the hint must not stay below the victory screen.
    co_await WaitUntil([&] { return std::abs(twist) >= RotateTutorialDegrees || _tasks->IsLevelComplete(); });
    if (_ui)
    {
        _ui->HideRotateTutorial();
    }
}
}
