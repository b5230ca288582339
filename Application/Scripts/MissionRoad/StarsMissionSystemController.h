#pragma once

#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IMissionRoadController;
class IMissionSystemController;

// Lets every star count for the mission that asks for stars.
class StarsMissionSystemController final : public Service, public IInitializable
{
public:
    StarsMissionSystemController(IMissionSystemController& missions, IMissionRoadController& road)
        : _missions(missions), _road(road)
    {
    }

    void Initialize() override;

private:
    IMissionSystemController& _missions;
    IMissionRoadController& _road;
};
}
