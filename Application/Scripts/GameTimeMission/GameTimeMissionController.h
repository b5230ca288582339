#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class IMissionSystemController;

// Reports the time of play to the missions that count it: none passes while the game is paused or covered.
class GameTimeMissionController final : public Service, public ITickable
{
public:
    GameTimeMissionController(IMissionSystemController& missions, Clock& clock) : _missions(missions), _clock(clock) {}

    void Tick() override;

private:
    IMissionSystemController& _missions;
    Clock& _clock;

    // Kept, so that a frame allocates nothing.
    const MissionTypeId _missionType{"play-game-for-duration"};
    const MissionTypeId _globalMissionType{"play-any-game-for-duration"};
    float _secondsSinceSave = 0;
};
}
