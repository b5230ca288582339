#pragma once

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsPageUI.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
class IMissionRoadController;
class ISaveStateController;

class MissionRoadCheatsController final : public CheatsPageController<MissionRoadCheatsPageUI>
{
public:
    MissionRoadCheatsController(ICheatsController& cheats, IMissionRoadController& road,
                                ISaveStateController& saveState, CancellationToken applicationToken);

    const ReadOnlyProperty<int>& CurrentPoints() const;
    void ShowMissionRoad();
    void AddPoints(int amount);
    // Resets the saved road to that of a new player. The steps keep their flags until the next start or the next road.
    void Reset();

private:
    void Setup(MissionRoadCheatsPageUI& page) override { page.Setup(*this); }

    IMissionRoadController& _road;
    ISaveStateController& _saveState;
    CancellationToken _applicationToken;
};
}
