/*
 * Declares the service that drives the squad for the game flow, and the installer that binds it.
 * The other services are held by reference for the controller's whole life, while the engine
 * belongs to a scene and may be absent. Most short methods therefore go through `Tell`, which
 * calls the engine if there is one and otherwise returns a default value.
 */
#pragma once

#include "Engine/Platform/HapticStrength.h"
#include "Engine/Services/Service.h"
#include "Games/DodorEvovuv/Scripts/Squad/ICharacterController.h"
#include "Games/DodorEvovuv/Scripts/Squad/ICharacterEngine.h"
#include "Games/DodorEvovuv/Scripts/UI/PlayUIs.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
class IHapticsController;
class IHatsController;
class ISaveStateController;
class ISoundsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::DodorEvovuv
{
// Has three kinds of callers: the game flow through `ICharacterController`, the input UI through
// `ICallbacks`, and whoever disposes of it.
class CharacterController final : public Service,
                                  public ICharacterController,
                                  public CharacterInputUIHandle::ICallbacks,
                                  public IDisposable
{
public:
    CharacterController(Shared::ISceneEnginesController& sceneEngines, Application::IUIController& ui,
                        Shared::ICameraController& cameras, Application::ISaveStateController& saveState,
                        Application::IHatsController& hats, Application::IHapticsController& haptics,
                        Application::ISoundsController& sounds, CancellationToken cancellationToken);

    // Keeps only the address, so the property must live as long as coins can be granted. Until
    // this is called, granted coins are dropped.
    void Setup(Property<int>& gameCurrency) override { _gameCurrency = &gameCurrency; }
    void SetupEngine() override;
    void ShowInputUI() override;
    // Ending the scope cancels the token with which `ShowInputUI` showed the UI.
    void CloseInputUI() override { _inputUI.End(); }
    Task<> SpawnFirstCharacter(CancellationToken ct) override;
    Task<> WaitUntilFirstUserInput(CancellationToken ct) override;

    void StartRunning() override;
    void StopRunning() override { Tell(&ICharacterEngine::StopRunning); }
    Task<> WaitUntilReachedFinishLine(CancellationToken ct) override;
    Task<> WaitUntilReachedLevelEnd(CancellationToken ct) override;
    Task<> WaitUntilCrashed(CancellationToken ct) override;
    // This method and `MissingPower` are const and `Tell` is not, so they make the same check
    // themselves. Without an engine they return an empty `Mishap` and 0.
    Mishap LastMishap() const override { return _characterEngine ? _characterEngine->LastMishap() : Mishap{}; }
    int MissingPower() const override { return _characterEngine ? _characterEngine->MissingPower() : 0; }

    // The virtual cameras belong to the scene and the camera controller is a service, so it is
    // passed along with each call.
    void ActivateFollowingCamera() override { Tell(&ICharacterEngine::ActivateFollowingCamera, _cameras); }
    void ActivateFinalRunCamera() override { Tell(&ICharacterEngine::ActivateFinalRunCamera, _cameras); }
    void ActivateEndCamera() override { Tell(&ICharacterEngine::ActivateEndCamera, _cameras); }

    void PayCoinsInFlight() override { Tell(&ICharacterEngine::PayCoinsInFlight); }
    Task<> PlayFinalRewardCoinEffect(int amount, CancellationToken ct) override;
    void RevertFinalRunCharacterToNormal() override { Tell(&ICharacterEngine::RevertFinalRunCharacterToNormal); }
    void PlayUpgradeEffect() override { Tell(&ICharacterEngine::PlayUpgradeEffect); }
    void ScaleFinalRunCharacterToZero() override { Tell(&ICharacterEngine::ScaleFinalRunCharacterToZero); }
    void PlaySendHomeSound() override { Tell(&ICharacterEngine::PlaySendHomeSound); }

    void OnHorizontalValueChanged(float normalizedDelta) override;
    void Dispose() override { CloseInputUI(); }

private:
    // Calls a method of the squad's engine, unless the scene has ended.
    template <class Result, class... Parameters, class... Arguments>
    Result Tell(Result (ICharacterEngine::*operation)(Parameters...), Arguments&&... arguments)
    {
        // If `Result` is void, `Result()` is a valid void expression, so this line serves commands
        // and waits alike. `Parameters` and `Arguments` are deduced apart: with an int variable
        // for `amount`, the first holds `int` and the second `int&`, which a single pack could not
        // match.
        return _characterEngine ? (*_characterEngine.*operation)(std::forward<Arguments>(arguments)...) : Result();
    }

    void OnGrantGameResource(int amount);
    void OnPlayHaptics(HapticStrength strength);

    Shared::ISceneEnginesController& _sceneEngines;
    Application::IUIController& _ui;
    Shared::ICameraController& _cameras;
    Application::ISaveStateController& _saveState;
    Application::IHatsController& _hats;
    Application::IHapticsController& _haptics;
    Application::ISoundsController& _sounds;
    CancellationToken _cancellationToken; // ends with the game

    // Empty before `SetupEngine` and after the scene has ended.
    Ref<ICharacterEngine> _characterEngine;
    bool _hasReceivedFirstInput = false;
    Utils::Scope _inputUI;
    // Not owned; null until `Setup`.
    Property<int>* _gameCurrency = nullptr;
};

struct CharacterInstaller
{
    void InstallBindings(Container& container) const;
};
}
