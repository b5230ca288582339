/*
 * Wraps each camera flight of the scene's TransitionEngine in an input block that lasts as long as
 * the coroutine. The flight up leaves the map flag set and the joystick off. The flight down
 * undoes both, after it has handed the view back to the character's camera.
 */
#include "Games/Home/Scripts/Cameras/TransitionController.h"

#include "Application/Scripts/UIBlocker/IUIBlock.h"

namespace Corvalenta::Home
{
Task<> TransitionController::PlayIntroTransition(CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    _isPlayingIntroTransition.Set(true);
    co_await PreparedEngine().PlayIntroTransition(ct);
    _isPlayingIntroTransition.Set(false);
}

Task<> TransitionController::PlayMapOpenTransition(CancellationToken ct)
{
    _isMapOpen.Set(true);
    _joystick.SetJoystickEnabled(false);
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    co_await PreparedEngine().PlayOpenMapTransition(ct);
}

Task<> TransitionController::PlayExitMapTransition(CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    co_await PreparedEngine().PlayExitMapTransition(ct);
    _character.ActivateCharacterCamera();
    _isMapOpen.Set(false);
    _joystick.SetJoystickEnabled(true);
}

TransitionEngine& TransitionController::PreparedEngine() const
{
    auto& engine = _sceneEngines.RequireEngineAtSceneRoot<TransitionEngine>();
    // Done before each flight, because the engine's pointer to the cameras is null until Setup has
    // run.
    engine.Setup(_cameras, _character);
    return engine;
}
}
