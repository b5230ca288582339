/*
 * Starts the loading screen's first transition and, without waiting for its end, loads the scene
 * that brings in the application's services.
 */
#include "Application/Scripts/Startup/BootstrapBehaviour.h"

#include "Application/Scripts/LoadingScreen/LoadingScreenBehaviour.h"
#include "Engine/Content/Loading.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* ApplicationScene = "Application.scene";
}

COMPONENT(BootstrapBehaviour, Component, _loadingScreenBehaviour)

Task<> BootstrapBehaviour::Bootstrap(CancellationToken ct)
{
    _loadingScreenBehaviour->PlayInitialTransition();
    co_await LoadScene(ApplicationScene);
}
}
