#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Time/DateTime.h"
#include "Games/RiviRuzozu/Scripts/Level/ILevelController.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuAnalyticsController.h"

#include <vector>

namespace Corvalenta::Application
{
class ITimeController;
}

namespace Corvalenta::RiviRuzozu
{
// How the level that is being played stands, for the services that take part in it.
class LevelState final : public Service
{
public:
    LevelState(Application::ITimeController& time, Application::ISaveStateController& saveState);

    // Forgets the last level.
    void Begin();

    int LevelIndex() const { return _record.CurrentLevelIndex; }
    int EnemiesAfloat() const;
    LevelReport Report() const;

    // A level that was both completed and failed is won. After `End`, neither changes anything.
    void Complete() { _isCompleted |= !_isOver; }
    void Fail() { _isFailed |= !_isOver; }
    void End() { _isOver = true; }
    bool IsCompleted() const { return _isCompleted; }
    bool IsFailed() const { return _isFailed; }
    bool IsOver() const { return _isOver; }

    Task<> WaitUntilNothingIsBlockingGameplay(CancellationToken ct) const;

    int StarsCollected = 0;
    int KillCount = 0;
    // The player lies at the island with everybody, but came in a battle or before the last was aboard.
    Property<bool> MustArriveAgain{false};
    Ref<IRaft> PlayerRaft;
    std::vector<Enemy> Enemies;
    // A blocking screen lies over the level's own.
    ReadOnlyProperty<bool> IsGameplayBlocked{false};

private:
    Application::ITimeController& _time;
    const RiviRuzozuSaveState& _record;
    DateTime _startTime;
    bool _isCompleted = false;
    bool _isFailed = false;
    bool _isOver = false;
};
}
