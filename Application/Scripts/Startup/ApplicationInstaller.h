#pragma once

#include "Application/Scripts/GameInitialization/GameManifest.h"
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Engine/Services/ContainerComponent.h"

namespace Corvalenta::Application
{
// Holds the services of the application: they begin with its scene and end with it.
class ApplicationInstaller final : public ContainerComponent
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { Install().Forget(); }

private:
    Task<> Install();
    void InstallBindings(Container& container) override;
    GameContext& CreateGame(const Template<GameContext>& game);

    Asset<ApplicationManifestConfig> _manifestConfig;
    Asset<ServiceSettings> _serviceSettings;
    GameManifest _manifest;
    CancelRegistration _ending;
};
}
