/*
 * Ties the widgets of the cheats page to the controller: the text follows the current points, and
 * a click on a button becomes one call on the controller.
 */
#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsPageUI.h"

#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(MissionRoadCheatsPageUI, CheatsPageUI, _currentPoints, _showMissionRoadButton, _add1PointButton,
          _add10PointsButton, _add100PointsButton, _resetButton)

void MissionRoadCheatsPageUI::Setup(MissionRoadCheatsController& controller)
{
    _currentPoints->Follow(controller.CurrentPoints());
    // The handlers keep a reference to the controller, so it must live for as long as they can be
    // called.
    _showMissionRoadButton->Clicked.Subscribe(this, [&controller] { controller.ShowMissionRoad(); });
    _add1PointButton->Clicked.Subscribe(this, [&controller] { controller.AddPoints(1); });
    _add10PointsButton->Clicked.Subscribe(this, [&controller] { controller.AddPoints(10); });
    _add100PointsButton->Clicked.Subscribe(this, [&controller] { controller.AddPoints(100); });
    _resetButton->Clicked.Subscribe(this, [&controller] { controller.Reset(); });
}
}
