#include "Application/Scripts/GameTimeMission/GameTimeMissionController.h"

#include "Application/Scripts/Ads/IAdsController.h"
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
    const double seconds = _clock.Delta(TimeBase::Unscaled);
    _secondsSinceSave += static_cast<float>(seconds);
    // The clock's scaled time cannot be used, because it also stands still below screens.
    const MissionProgress played{Utils::Seconds(_ads.IsShowingAd() ? 0 : seconds * _clock.TimeScale())};
    _missions.AdvanceMission(_missionType, played, SaveLater);
    _missions.AdvanceGlobalMission(_globalMissionType, played, SaveLater);
    if (_secondsSinceSave >= SerializeEverySeconds)
    {
        // This also saves what games have reported without saving it, so that a program that is killed loses no more
        // than the last seconds.
        _missions.FlushMissionState();
        _secondsSinceSave = 0;
    }
}
}
