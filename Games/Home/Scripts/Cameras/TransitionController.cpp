#include "Games/Home/Scripts/Cameras/TransitionController.h"

#include "Application/Scripts/UIBlocker/IUIBlock.h"

namespace Corvalenta::Home
{
Task<> TransitionController::PlayIntroTransition(CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    if (TransitionEngine* const engine = FindEngine())
    {
        _isPlayingIntroTransition.Set(true);
        co_await engine->PlayIntroTransition(ct);
        _isPlayingIntroTransition.Set(false);
    }
}

Task<> TransitionController::PlayMapOpenTransition(CancellationToken ct)
{
    _isMapOpen.Set(true);
    _joystick.SetJoystickEnabled(false);
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    if (TransitionEngine* const engine = FindEngine())
    {
        co_await engine->PlayOpenMapTransition(ct);
    }
}

Task<> TransitionController::PlayExitMapTransition(CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    if (TransitionEngine* const engine = FindEngine())
    {
        co_await engine->PlayExitMapTransition(ct);
        _character.ActivateCharacterCamera();
    }
    _isMapOpen.Set(false);
    _joystick.SetJoystickEnabled(true);
}

TransitionEngine* TransitionController::FindEngine() const
{
    auto* const engine = _sceneEngines.GetEngineAtSceneRoot<TransitionEngine>();
    if (engine)
    {
        engine->Setup(_cameras, _character);
    }
    return engine;
}
}
