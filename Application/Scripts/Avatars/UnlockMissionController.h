#pragma once

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// Advances a mission by one each time `unlocked` is raised. What was unlocked before `Initialize` does not count.
template <class Id>
class UnlockMissionController : public Service, public IInitializable
{
public:
    void Initialize() override
    {
        _unlocked.Subscribe(this, [this] { _missions.AdvanceGlobalMission(_type, MissionProgress{1}, SaveNow); });
    }

protected:
    UnlockMissionController(IMissionSystemController& missions, Event<Id>& unlocked, const char* type)
        : _missions(missions), _unlocked(unlocked), _type(type)
    {
    }

private:
    IMissionSystemController& _missions;
    Event<Id>& _unlocked;
    MissionTypeId _type;
};
}
