#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class IAdsController;
class IMissionSystemController;

// Reports the time that the player spends in games to the missions that count it. Time below menus and loading screens
// counts, too. Time during which a game has paused itself does not, and neither does time behind an advertisement,
// during which a device would stop the program.
class GameTimeMissionController final : public Service, public ITickable
{
public:
    GameTimeMissionController(IMissionSystemController& missions, const IAdsController& ads, const Clock& clock)
        : _missions(missions), _ads(ads), _clock(clock)
    {
    }

    void Tick() override;

private:
    IMissionSystemController& _missions;
    const IAdsController& _ads;
    const Clock& _clock;

    // Members, so that `Tick` allocates no memory.
    const MissionTypeId _missionType{"play-game-for-duration"};
    const MissionTypeId _globalMissionType{"play-any-game-for-duration"};
    float _secondsSinceSave = 0;
};
}
