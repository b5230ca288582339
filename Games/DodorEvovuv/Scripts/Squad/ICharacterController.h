#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::DodorEvovuv
{
enum class Mishap;

// Lets a round control the squad of the loaded scene. `ICharacterEngine` says what each call does.
// `StartRunning` and all calls below it may come after the scene has ended, because a round's screens and payments may
// outlast it. They then do nothing, and waits are over at once.
class ICharacterController
{
public:
    // `gameCurrency` receives the coins that the squad earns. It must last as long as the game.
    virtual void Setup(Property<int>& gameCurrency) = 0;
    // Must be called once for each scene. Throws an error if the scene has no squad.
    virtual void SetupEngine() = 0;
    // Opens the screen that receives the steering finger.
    virtual void ShowInputUI() = 0;
    virtual void CloseInputUI() = 0;
    // The first runner wears the player's hat.
    virtual Task<> SpawnFirstCharacter(CancellationToken ct) = 0;
    // Returns when the player has touched the steering screen since it was last shown.
    virtual Task<> WaitUntilFirstUserInput(CancellationToken ct) = 0;

    // Starts the run with the saved upgrades.
    virtual void StartRunning() = 0;
    virtual void StopRunning() = 0;
    virtual Task<> WaitUntilReachedFinishLine(CancellationToken ct) = 0;
    virtual Task<> WaitUntilReachedLevelEnd(CancellationToken ct) = 0;
    virtual Task<> WaitUntilCrashed(CancellationToken ct) = 0;
    virtual Mishap LastMishap() const = 0;
    virtual int MissingPower() const = 0;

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
