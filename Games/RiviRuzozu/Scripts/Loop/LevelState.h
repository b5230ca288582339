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
// The state of the level that is being played, shared by the services that take part in it.
class LevelState final : public Service
{
public:
    LevelState(Application::ITimeController& time, Application::ISaveStateController& saveState);

    // Resets everything for a new level.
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
    int KillCount = 0; // enemies' rafts that have sunk
    // True while the player's raft lies at the island with enough people and outside a battle, but can't deliver them,
    // because it arrived during a battle or before everybody was aboard. It must leave the zone and come back.
    Property<bool> MustArriveAgain{false};
    Ref<IRaft> PlayerRaft;
    std::vector<Enemy> Enemies;
    // True while a blocking screen covers the level's own screens.
    ReadOnlyProperty<bool> IsGameplayBlocked{false};

private:
    Application::ITimeController& _time;
    const RiviRuzozuSaveState& _record;
    LevelAttempt _attempt; // the one that is played, while the record may count the next one already
    DateTime _startTime;
    bool _isCompleted = false;
    bool _isFailed = false;
    bool _isOver = false;
};
}
