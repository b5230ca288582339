/*
 * Stands between the game flow and the squad in the scene: commands and waits go to the squad's
 * engine, and its events come back as coins, haptics and sounds. `SetupEngine` has to run once the
 * scene is there, and before `SpawnFirstCharacter`, which uses the engine without a check. The
 * input UI reports steering to `OnHorizontalValueChanged`, which also raises the flag that
 * `WaitUntilFirstUserInput` waits for.
 */
#include "Games/DodorEvovuv/Scripts/Squad/CharacterController.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Services/Container.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::DodorEvovuv
{
using namespace Application;

CharacterController::CharacterController(Shared::ISceneEnginesController& sceneEngines, IUIController& ui,
                                         Shared::ICameraController& cameras, ISaveStateController& saveState,
                                         IHatsController& hats, IHapticsController& haptics, ISoundsController& sounds,
                                         CancellationToken cancellationToken)
    : _sceneEngines(sceneEngines),
      _ui(ui),
      _cameras(cameras),
      _saveState(saveState),
      _hats(hats),
      _haptics(haptics),
      _sounds(sounds),
      _cancellationToken(std::move(cancellationToken))
{
}

void CharacterController::SetupEngine()
{
    // The events below belong to the engine found here, so the engine of another scene needs a new
    // call.
    _characterEngine = _sceneEngines.RequireEngineAtSceneRoot<ICharacterEngine>();
    _characterEngine->GrantGameResource().Subscribe(this, &CharacterController::OnGrantGameResource);
    _characterEngine->PlayHapticsEvent().Subscribe(this, &CharacterController::OnPlayHaptics);
    _characterEngine->PlaySoundEvent().Subscribe(this, [this](const Asset<AudioClip>& clip) { _sounds.Play(clip); });
}

void CharacterController::OnGrantGameResource(int amount)
{
    if (_gameCurrency)
    {
        // Rewards have no upper limit, and a plain sum beyond 2,147,483,647 would overflow the
        // int.
        _gameCurrency->Set(Utils::AddSaturated(*_gameCurrency, amount));
    }
}

void CharacterController::OnPlayHaptics(HapticStrength strength)
{
    switch (strength)
    {
    case HapticStrength::Light:
        return _haptics.LightFeedback();
    case HapticStrength::Medium:
        return _haptics.MediumFeedback();
    case HapticStrength::Heavy:
        return _haptics.HeavyFeedback();
    }
}

void CharacterController::ShowInputUI()
{
    // Lowered first, or input from an earlier level would end the next wait at once. So call this
    // before `WaitUntilFirstUserInput`.
    _hasReceivedFirstInput = false;
    CancellationSource showing{_cancellationToken};
    // The lambda keeps its own copy of the source, so it can still cancel the UI after this method
    // has returned. `CloseInputUI` sets it off.
    _inputUI = Utils::Scope{[showing]() mutable { showing.Cancel(); }};
    _ui.ShowUI(std::make_shared<CharacterInputUIHandle>(*this), showing.Token()).Forget();
}

void CharacterController::OnHorizontalValueChanged(float normalizedDelta)
{
    // Raised before the engine is asked, so input counts as the first even if nobody can be
    // steered.
    _hasReceivedFirstInput = true;
    if (_characterEngine && !_characterEngine->IsFinalRun())
    {
        _characterEngine->Move(normalizedDelta);
    }
}

Task<> CharacterController::SpawnFirstCharacter(CancellationToken ct)
{
    // The hat must be loaded before the runner is created, because `InstantiateFirstCharacter`
    // puts on whatever hat is there by then.
    if (const auto hat = co_await GetPlayerHatConfig(_saveState.GetCurrentState(), _hats, ct))
    {
        co_await _characterEngine->LoadHatAsset(hat, ct);
    }
    _characterEngine->InstantiateFirstCharacter();
}

Task<> CharacterController::WaitUntilFirstUserInput(CancellationToken ct)
{
    co_await WaitUntil([this] { return _hasReceivedFirstInput; });
}

void CharacterController::StartRunning()
{
    // The attributes are read at this moment, so upgrades saved just before the run still count.
    Tell(&ICharacterEngine::StartMovingForward, GetDodorEvovuvSaveState(_saveState).DodorEvovuvData->BaseAttributes);
}

Task<> CharacterController::WaitUntilReachedFinishLine(CancellationToken ct)
{
    // Hands on the engine's own task instead of wrapping it in a coroutine. Without an engine, the
    // caller gets a default `Task<>`.
    return Tell(&ICharacterEngine::WaitUntilReachedFinishLine, std::move(ct));
}

Task<> CharacterController::WaitUntilReachedLevelEnd(CancellationToken ct)
{
    return Tell(&ICharacterEngine::WaitUntilReachedLevelEnd, std::move(ct));
}

Task<> CharacterController::WaitUntilCrashed(CancellationToken ct)
{
    return Tell(&ICharacterEngine::WaitUntilCrashed, std::move(ct));
}

Task<> CharacterController::PlayFinalRewardCoinEffect(int amount, CancellationToken ct)
{
    return Tell(&ICharacterEngine::PlayFinalRewardCoinEffect, amount, std::move(ct));
}

void CharacterInstaller::InstallBindings(Container& container) const
{
    container.Bind<CharacterController, ICharacterController>();
}
}
