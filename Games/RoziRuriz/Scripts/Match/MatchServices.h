/*
 * Bundles references to services, so that they can be handed over in one piece. It owns none of
 * them, so each must outlive every copy of the struct. Forward declarations are enough for
 * references, and whoever calls a service includes its header.
 */
#pragma once

namespace Corvalenta::Application
{
class IAnalyticsController;
class IAvatarsController;
class IMissionSystemController;
class IPlayerCharacterVisualsController;
class ISaveStateController;
class ISoundsController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IJoystickController;
class IUniversalMetaController;
}

namespace Corvalenta::RoziRuriz
{
// The services that the scene uses.
struct MatchServices
{
    Application::IUIController& UI;
    Shared::IJoystickController& Joystick;
    Shared::IUniversalMetaController& Meta;
    Application::ISaveStateController& SaveState;
    Application::IPlayerCharacterVisualsController& Visuals;
    Application::ITweenedIconsController& TweenedIcons;
    Application::IMissionSystemController& Missions;
    Application::IAvatarsController& Avatars;
    Application::IAnalyticsController& Analytics;
    Application::ISoundsController& Sounds;
};
}
