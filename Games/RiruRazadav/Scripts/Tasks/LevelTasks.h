#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Games/RiruRazadav/Scripts/Config/RiruRazadavGameSettings.h"

namespace Corvalenta
{
class ClipPlayer;
}

namespace Corvalenta::RiruRazadav
{
class Island;
class RiruRazadavUI;
class Village;

// Runs the tasks of a level, one after the other with a pause after each, and the end of the level.
class LevelTasks final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `level` must outlive this component.
    void SetUp(const RiruRazadavLevelData& level, int taskIndex, RiruRazadavUI& ui);
    // Starts the task that `SetUp` was given. Must be called when the saved island is complete, because the task
    // measures it at once.
    void Begin();
    // Must be called after everything that may have advanced the task.
    void CheckTaskProgress();
    // Ends the level. Further calls do nothing.
    void CompleteLevel();

    // The index of the current task. After a completed task it moves on at the end of the pause.
    int TaskIndex() const { return _taskIndex; }
    const RiruRazadavLevelData::Task& CurrentTask() const { return _currentTask; }
    // The progress of the current task, as it was last measured.
    int TaskProgress() const { return _taskProgress; }
    bool IsCompletingTask() const { return _completingTask; }
    bool IsLevelComplete() const { return _levelComplete; }
    const ReadOnlyProperty<float>& LevelProgress() const { return _levelProgress; }

    Event<> Measured;
    Event<int, RiruRazadavLevelData::TaskType> TaskComplete;
    Event<> LevelComplete;
    Event<> GoToNextLevel;

private:
    void SetNewTask();
    int Measure(RiruRazadavLevelData::TaskType type) const;
    Task<> CompleteTask();

    Ref<Island> _island;
    Ref<Village> _village;
    Ref<ClipPlayer> _levelEndAnimation;

    Ref<RiruRazadavUI> _ui;
    const RiruRazadavLevelData* _level = nullptr;
    RiruRazadavLevelData::Task _currentTask;
    int _taskIndex = 0;
    int _taskProgress = 0;
    bool _hasBegun = false;
    bool _completingTask = false;
    bool _levelComplete = false;
    Property<float> _levelProgress{0};
};
}
