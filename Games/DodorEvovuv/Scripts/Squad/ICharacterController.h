#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::DodorEvovuv
{
enum class Mishap;

// How a round drives the squad of the scene that is loaded; `ICharacterEngine` tells what each call does there. In a
// scene without a squad nothing happens, and every wait for it is over at once.
class ICharacterController
{
public:
    // Where the squad's coins go. It lasts as long as the game.
    virtual void Setup(Property<int>& gameCurrency) = 0;
    // Once for each scene.
    virtual void SetupEngine() = 0;
    // The screen that takes the steering finger.
    virtual void ShowInputUI() = 0;
    virtual void CloseInputUI() = 0;
    // With the player's hat.
    virtual Task<> SpawnFirstCharacter(CancellationToken ct) = 0;
    // Until the steering screen has been touched since it was shown.
    virtual Task<> WaitUntilFirstUserInput(CancellationToken ct) = 0;

    // With the saved upgrades.
    virtual void StartRunning() = 0;
    virtual void StopRunning() = 0;
    virtual Task<> WaitUntilReachedFinishLine(CancellationToken ct) = 0;
    virtual Task<> WaitUntilReachedLevelEnd(CancellationToken ct) = 0;
    virtual Task<> WaitUntilCrashed(CancellationToken ct) = 0;
    virtual Mishap LastMishap() const = 0;

    virtual void ActivateFollowingCamera() = 0;
    virtual void ActivateFinalRunCamera() = 0;
    virtual void ActivateEndCamera() = 0;

    virtual void PayCoinsInFlight() = 0;
    virtual Task<> PlayFinalRewardCoinEffect(int amount, CancellationToken ct) = 0;
    virtual void RevertFinalRunCharacterToNormal() = 0;
    virtual void PlayUpgradeEffect() = 0;
    virtual void ScaleFinalRunCharacterToZero() = 0;
    virtual void PlaySendHomeSound() = 0;

protected:
    ~ICharacterController() = default;
};
}
