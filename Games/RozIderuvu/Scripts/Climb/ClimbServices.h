/*
 * Bundles the shell's services so that the engine gets them as one argument. The controllers are
 * only declared here, which spares users of this header their full definitions. The members are
 * references, so the services must outlive each copy of the struct, and a copy cannot be
 * reassigned.
 */
#pragma once

namespace Corvalenta::Application
{
class IAdsController;
class IAnalyticsController;
class IHapticsController;
class IMissionSystemController;
class IPlayerCharacterVisualsController;
class ISaveStateController;
class ISoundsController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::RozIderuvu
{
// The services of the shell that the scene uses.
struct ClimbServices
{
    Application::IUIController& UI;
    Shared::IUniversalMetaController& Meta;
    Application::ISaveStateController& SaveState;
    Application::IPlayerCharacterVisualsController& Visuals;
    Application::ITweenedIconsController& TweenedIcons;
    Application::IMissionSystemController& Missions;
    Application::IAnalyticsController& Analytics;
    Application::IHapticsController& Haptics;
    Application::IAdsController& Ads;
    Application::ISoundsController& Sounds;
};
}
