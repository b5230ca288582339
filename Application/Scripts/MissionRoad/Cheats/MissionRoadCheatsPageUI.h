/*
 * Declares the cheats page of the road, whose widgets are held as references and have no behaviour
 * until Setup connects them to a controller.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class MissionRoadCheatsController;

class MissionRoadCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(MissionRoadCheatsController& controller);

private:
    Ref<Text> _currentPoints;
    Ref<Button> _showMissionRoadButton;
    Ref<Button> _add1PointButton;
    Ref<Button> _add10PointsButton;
    Ref<Button> _add100PointsButton;
    Ref<Button> _resetButton;
};
}
