#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
class WoodLogSellTarget;

// The player's character in a level. It walks by the joystick, and chops whatever tree is in range. Strength and
// capacity are 0 until a scene has been set up.
class IPlayerCharacterController
{
public:
    virtual Task<> SetupAfterSceneLoad(CancellationToken ct) = 0;
    // Puts the saved logs on the player's back.
    virtual void SetupAfterLevelLoad() = 0;
    // The strength for which the health of the level's trees was computed.
    virtual float PlayerStrengthAtLevelStart() const = 0;
    // The player's strength as a multiple of `PlayerStrengthAtLevelStart`.
    virtual float GetRelativePlayerStrength() const = 0;
    // The values of the current and of the next upgrade level, whatever power-up or magnet is in use.
    virtual Stream<int> CurrentStrength() const = 0;
    virtual Stream<int> NextStrength() const = 0;
    virtual Stream<int> CurrentCapacity() const = 0;
    virtual Stream<int> NextCapacity() const = 0;
    virtual Stream<bool> HasReachedMaxCapacity() const = 0;
    // What the player can carry now: any number of logs after `SetToInfiniteCapacity`.
    virtual int GetCurrentCapacity() const = 0;
    virtual void SetToNormalCapacity() = 0;
    virtual void SetToInfiniteCapacity() = 0;
    virtual const ReadOnlyProperty<bool>& IsWoodLogStackFull() const = 0;
    // Throws the topmost log to `target`. False if the player carries none.
    virtual bool TryPopFirstWoodStackItem(WoodLogSellTarget& target) = 0;
    virtual void PlayUpgradeEffect() = 0;
    virtual void HidePlayer() = 0;
    virtual void ShowPlayer() = 0;
    virtual void SetPlayerPosition(Vector3 position) = 0;

protected:
    ~IPlayerCharacterController() = default;
};
}
