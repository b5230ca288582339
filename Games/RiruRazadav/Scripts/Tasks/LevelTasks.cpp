/*
 * Leads the player through the task list of a level. `SetUp` provides the data, and `Begin` starts
 * the cycle: `SetNewTask` shows a task, `CheckTaskProgress` measures it against the island and the
 * village, and `CompleteTask` pauses and moves on to the next. When the list is used up,
 * `CompleteLevel` ends the level. The flags for begun, completing and complete decide whether a
 * measurement is taken at all.
 */
#include "Games/RiruRazadav/Scripts/Tasks/LevelTasks.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavUI.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"
#include "Utils/Values/Counted.h"

#include <fmt/format.h>

#include <utility>

namespace Corvalenta::RiruRazadav
{
using TaskType = RiruRazadavLevelData::TaskType;

namespace
{
constexpr double PauseAfterTask = 3; // seconds

std::string DescriptionOf(const RiruRazadavLevelData::Task& task)
{
    switch (task.Type)
    {
    case TaskType::Villagers:
        return "House " + Utils::Counted(task.Amount, "Villager", "Villagers");
    case TaskType::Buildings:
        return "Build " + Utils::Counted(task.Amount, "building block", "building blocks");
    case TaskType::Land:
        return "Create " + Utils::Counted(task.Amount, "piece of land", "pieces of land");
    case TaskType::BuildingHeight:
        return fmt::format("Build a building {} units tall", task.Amount);
    case TaskType::FarmCount:
        return "Have " + Utils::Counted(task.Amount, "Field", "Fields");
    }
    return {};
}
}

COMPONENT(LevelTasks, Component, _island, _village, _levelEndAnimation)

void LevelTasks::SetUp(const RiruRazadavLevelData& level, int taskIndex, RiruRazadavUI& ui)
{
    _level = &level;
    _taskIndex = taskIndex;
    _ui = ui;
    // The number of fields can change without a tap by the player, so it needs a trigger of its
    // own. Until `Begin` is called, such a trigger has no effect.
    _village->FarmAmountChanged.Subscribe(this, &LevelTasks::CheckTaskProgress);
}

void LevelTasks::Begin()
{
    _hasBegun = true;
    SetNewTask();
}

void LevelTasks::SetNewTask()
{
    // Only finished tasks count: index 1 of 4 gives 0.25. Set this before the check for the end,
    // so that the progress reaches 1 when the level is complete.
    _levelProgress.Set(static_cast<float>(_taskIndex) / static_cast<float>(_level->Tasks.size()));
    if (_taskIndex >= std::ssize(_level->Tasks))
    {
        CompleteLevel();
        return;
    }
    _currentTask = _level->Tasks[_taskIndex];
    _ui->ShowNewTask();
    // What already stands counts too: a task for 5 building blocks is completed at once if the
    // island has 6.
    CheckTaskProgress();
}

void LevelTasks::CheckTaskProgress()
{
    // `_ui` may be empty: the HUD closes some frames before the scene is unloaded.
    if (_levelComplete || !_hasBegun || _completingTask || !_ui)
    {
        return;
    }
    _taskProgress = Measure(_currentTask.Type);
    _ui->UpdateTaskUI(_taskProgress, _currentTask.Amount, DescriptionOf(_currentTask));
    if (_taskProgress >= _currentTask.Amount)
    {
        CompleteTask().Forget();
    }
    // Raise this after the progress is stored and the completion is started, because the listeners
    // in `FirstTimePrompts` read both.
    Measured.Raise();
}

int LevelTasks::Measure(TaskType type) const
{
    switch (type)
    {
    case TaskType::Villagers:
        return _village->Population();
    case TaskType::Buildings:
        return _island->BuildingAmount();
    case TaskType::Land:
        // Each block that isn't a building counts as land: 10 blocks with 4 buildings among them
        // give 6.
        return _island->BlockCount() - _island->BuildingAmount();
    case TaskType::BuildingHeight:
        // Heights start at 0, so a column of four blocks counts as 3: its lowest block adds
        // nothing.
        return _island->HighestCell().y;
    case TaskType::FarmCount:
        return _island->FarmAmount();
    }
    return 0;
}

Task<> LevelTasks::CompleteTask()
{
    _completingTask = true;
    TaskComplete.Raise(_taskIndex, _currentTask.Type);
    _ui->CompleteTask();
    co_await Delay(PauseAfterTask);
    ++_taskIndex;
    // Clear the flag before `SetNewTask`, or the first measurement of the new task would be
    // skipped.
    _completingTask = false;
    // During the pause the HUD may have closed, or `CompleteLevel` may have been called from
    // outside. In both cases no further task may appear.
    if (_ui && !_levelComplete)
    {
        _ui->ShowGameUI();
        SetNewTask();
    }
}

void LevelTasks::CompleteLevel()
{
    // Set the flag before raising events, so that a listener that calls this method again can't
    // end the level twice.
    if (std::exchange(_levelComplete, true))
    {
        return;
    }
    LevelComplete.Raise();
    _ui->HideGameUI();
    _levelEndAnimation->Play();
    // The animation isn't awaited, so this event is raised right after it starts.
    GoToNextLevel.Raise();
}
}
