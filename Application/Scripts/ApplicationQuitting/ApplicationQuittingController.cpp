#include "Application/Scripts/ApplicationQuitting/ApplicationQuittingController.h"

#include "Engine/Engine.h"
#include "Engine/Platform/IPlatform.h"

namespace Corvalenta::Application
{
void ApplicationQuittingController::MinimizeApp()
{
    Engine::Current().GetPlatform().Minimize();
}
}
