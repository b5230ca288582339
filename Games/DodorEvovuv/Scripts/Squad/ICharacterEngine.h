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

// How a runner was lost.
enum class Mishap
{
    FellOff,
    RanIntoBlock,
    WasTooWeak, // too weak for a wall of the final run
};

// The squad of one level. Up to the finish line, its runners form a row and shoot. Then comes the final run: all leap
// into one runner, who breaks a row of walls. Each wall takes as much power from him as it has health.
//
// Belongs on a root node of the scene. Calls no service of the shell: coins, vibration and sounds are requested by the
// first three events.
class ICharacterEngine
{
public:
    // Raised when coins have reached the squad.
    virtual const Event<int>& GrantGameResource() const = 0;
    virtual const Event<HapticStrength>& PlayHapticsEvent() const = 0;
    virtual const Event<Asset<AudioClip>>& PlaySoundEvent() const = 0;

    // Loads the hat that the first runner and all who join him wear.
    virtual Task<> LoadHatAsset(Asset<Application::IAvatarExtensionConfig> hatConfig, CancellationToken ct) = 0;
    // Creates the first runner, who stands still until `StartMovingForward`.
    virtual void InstantiateFirstCharacter() = 0;
    virtual void StartMovingForward(const Attributes& upgrades) = 0;
    // Moves the squad sideways. `normalizedDelta` is a share of `Screen::SwipeWidth`.
    virtual void Move(float normalizedDelta) = 0;
    virtual void StopRunning() = 0;

    virtual void ActivateFollowingCamera(Shared::ICameraController& cameraController) = 0;
    virtual void ActivateFinalRunCamera(Shared::ICameraController& cameraController) = 0;
    virtual void ActivateEndCamera(Shared::ICameraController& cameraController) = 0;

    // True from the finish line on.
    virtual bool IsFinalRun() const = 0;
    virtual Task<> WaitUntilReachedFinishLine(CancellationToken ct) = 0;
    virtual Task<> WaitUntilReachedLevelEnd(CancellationToken ct) = 0;
    // Returns when no runner is left, which is also the case before the run has started.
    virtual Task<> WaitUntilCrashed(CancellationToken ct) = 0;
    virtual Mishap LastMishap() const = 0;
    // After `Mishap::WasTooWeak`: how much more power would have broken all walls.
    virtual int MissingPower() const = 0;

    // Grants at once all coins that are still flying from fallen blocks.
    virtual void PayCoinsInFlight() = 0;
    // Shows coins that fly to the runner of the final run, but does not grant them.
    virtual Task<> PlayFinalRewardCoinEffect(int amount, CancellationToken ct) = 0;
    virtual void RevertFinalRunCharacterToNormal() = 0;
    virtual void PlayUpgradeEffect() = 0;
    // `ScaleFinalRunCharacterToZero` and `PlaySendHomeSound` go with `EndPortal::PlayGoToHomeAnimation`, in which the
    // portal swallows the winner. The game never plays it.
    virtual void ScaleFinalRunCharacterToZero() = 0;
    virtual void PlaySendHomeSound() = 0;

protected:
    ~ICharacterEngine() = default;
};
}
