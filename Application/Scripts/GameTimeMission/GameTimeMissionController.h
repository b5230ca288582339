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

// Reports the time of play to the missions that count it: also below menus and covers, but not while a game pauses
// itself, nor behind an advertisement, where devices stop the program.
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

    // Kept, so that a frame allocates nothing.
    const MissionTypeId _missionType{"play-game-for-duration"};
    const MissionTypeId _globalMissionType{"play-any-game-for-duration"};
    float _secondsSinceSave = 0;
};
}
