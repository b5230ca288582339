/*
 * Passes the request to minimize the program on to the platform.
 */
#include "Application/Scripts/ApplicationQuitting/ApplicationQuittingController.h"

#include "Engine/Platform/IPlatform.h"

namespace Corvalenta::Application
{
void ApplicationQuittingController::MinimizeApp()
{
    _platform.Minimize();
}
}
