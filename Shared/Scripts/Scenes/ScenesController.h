/*
 * Declares the service that loads scenes and announces them to `ISceneEnginesController`, which it
 * holds by reference and which must therefore outlive it.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Shared/Scripts/Scenes/IScenesController.h"

namespace Corvalenta::Shared
{
class ISceneEnginesController;

class ScenesController final : public Service, public IScenesController
{
public:
    explicit ScenesController(ISceneEnginesController& sceneEngines) : _sceneEngines(sceneEngines) {}

    Task<std::unique_ptr<ISceneHandle>> LoadScene(std::string addressableKey, CancellationToken ct) override;

private:
    ISceneEnginesController& _sceneEngines;
};
}
