#include "Application/Scripts/GameTimeMission/GameTimeMissionController.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Engine/Time/Clock.h"
#include "Utils/Values/TimerText.h"

namespace Corvalenta::Application
{
namespace
{
constexpr float SerializeEverySeconds = 5;
}

void GameTimeMissionController::Tick()
{
    _secondsSinceSave += static_cast<float>(_clock.Delta(TimeBase::Unscaled));
    const MissionProgress played{Utils::Seconds(_clock.Delta(TimeBase::Scaled))};
    const bool shouldSerialize = _secondsSinceSave >= SerializeEverySeconds;
    _missions.AdvanceMission(_missionType, played, shouldSerialize);
    _missions.AdvanceGlobalMission(_globalMissionType, played, shouldSerialize);
    if (shouldSerialize)
    {
        _secondsSinceSave = 0;
    }
}
}
