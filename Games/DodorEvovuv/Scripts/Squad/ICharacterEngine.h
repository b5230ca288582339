#pragma once

#include "Engine/Platform/HapticStrength.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
template <class T>
class Asset;
struct AudioClip;
}

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::DodorEvovuv
{
struct Attributes;

// How a squad lost its last runner.
enum class Mishap
{
    FellOff,
    RanIntoBlock,
    WasTooWeak, // for a wall of the final run
};

// The squad of one level, on a root of its scene. It knows nothing of the shell, and asks for all by its three events.
class ICharacterEngine
{
public:
    // Coins of the game that have reached the squad.
    virtual const Event<int>& GrantGameResource() const = 0;
    virtual const Event<HapticStrength>& PlayHapticsEvent() const = 0;
    virtual const Event<Asset<AudioClip>>& PlaySoundEvent() const = 0;

    // For the first runner and all who join him.
    virtual Task<> LoadHatAsset(Asset<Application::IAvatarExtensionConfig> hatConfig, CancellationToken ct) = 0;
    // He stands and waits.
    virtual void InstantiateFirstCharacter() = 0;
    virtual void StartMovingForward(const Attributes& upgrades) = 0;
    // By a share of `Screen::SwipeWidth`.
    virtual void Move(float normalizedDelta) = 0;
    virtual void StopRunning() = 0;

    virtual void ActivateFollowingCamera(Shared::ICameraController& cameraController) = 0;
    virtual void ActivateFinalRunCamera(Shared::ICameraController& cameraController) = 0;
    virtual void ActivateEndCamera(Shared::ICameraController& cameraController) = 0;

    // From the finish line on.
    virtual bool IsFinalRun() const = 0;
    virtual Task<> WaitUntilReachedFinishLine(CancellationToken ct) = 0;
    virtual Task<> WaitUntilReachedLevelEnd(CancellationToken ct) = 0;
    // Until nobody is left. That is also so before the start.
    virtual Task<> WaitUntilCrashed(CancellationToken ct) = 0;
    virtual Mishap LastMishap() const = 0;

    // Grants at once what is still on its way from fallen blocks.
    virtual void PayCoinsInFlight() = 0;
    // Only a show: it grants nothing.
    virtual Task<> PlayFinalRewardCoinEffect(int amount, CancellationToken ct) = 0;
    virtual void RevertFinalRunCharacterToNormal() = 0;
    virtual void PlayUpgradeEffect() = 0;
    virtual void ScaleFinalRunCharacterToZero() = 0;
    virtual void PlaySendHomeSound() = 0;

protected:
    ~ICharacterEngine() = default;
};
}
