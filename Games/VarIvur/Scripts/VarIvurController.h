/*
 * Declares the one object that plays several roles during a game: the application runs it, each
 * tick updates its frame count, and the greeting card calls it back. It also holds the handle of
 * the loaded scene until it is disposed. The card keeps a reference to it as its callbacks, so the
 * controller must exist for as long as the card is open.
 */
#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Services/Service.h"
#include "Games/VarIvur/Scripts/UI/ExampleUI.h"
#include "Shared/Scripts/Scenes/IScenesController.h"

#include <memory>

namespace Corvalenta::Application
{
class ILoadingScreenController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class IPlayerCharacterController;
class IUniversalMetaController;
}

namespace Corvalenta::VarIvur
{
// Opens the scene and the card that greets the player. After that, the scene runs by itself until the player leaves.
class VarIvurController final : public Service,
                                public Application::IGameController,
                                public ITickable,
                                public IDisposable,
                                public VarIvurUIHandle::ICallbacks
{
public:
    VarIvurController(Application::IUIController& uiController,
                      Application::ILoadingScreenController& loadingScreenController,
                      Shared::IUniversalMetaController& meta, Shared::IScenesController& scenes,
                      Shared::ICameraController& cameras, Shared::IPlayerCharacterController& character,
                      Shared::IJoystickController& joystick, Clock& clock);

    // Completes with the id of the game to be played next.
    Task<Application::GameId> Run(CancellationToken ct) override;
    void Tick() override;
    void OnLog() override;
    // Resetting an empty pointer does nothing, so this also works if no scene was loaded, or on a
    // second call.
    void Dispose() override { _sceneHandle.reset(); }

private:
    Task<> Play(CancellationToken ct);
    Task<> LoadGameScene(CancellationToken ct);

    // These services are only referred to, not owned, and must outlive the controller.
    Application::IUIController& _uiController;
    Application::ILoadingScreenController& _loadingScreenController;
    Shared::IUniversalMetaController& _meta;
    Shared::IScenesController& _scenes;
    Shared::ICameraController& _cameras;
    Shared::IPlayerCharacterController& _character;
    Shared::IJoystickController& _joystick;
    const Clock& _clock;

    // Empty until the scene has been loaded, and again after `Dispose`.
    std::unique_ptr<Shared::ISceneHandle> _sceneHandle;
    // Written by `Tick` only. The card receives it as a read-only property and follows its
    // changes.
    Property<int> _frameCount;
};
}
