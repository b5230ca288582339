#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
class WoodLogSellTarget;

// The player in a level: the joystick walks him, and he chops whatever is in range. Without a scene his strength and
// capacity are 0.
class IPlayerCharacterController
{
public:
    virtual Task<> SetupAfterSceneLoad(CancellationToken ct) = 0;
    // Puts the saved logs on his back.
    virtual void SetupAfterLevelLoad() = 0;
    // That against which the trees are balanced.
    virtual float PlayerStrengthAtLevelStart() const = 0;
    virtual float GetRelativePlayerStrength() const = 0;
    virtual Stream<int> CurrentStrength() const = 0;
    virtual Stream<int> NextStrength() const = 0;
    // As upgraded, also while the magnet lets him carry everything.
    virtual Stream<int> CurrentCapacity() const = 0;
    virtual Stream<int> NextCapacity() const = 0;
    virtual Stream<bool> HasReachedMaxCapacity() const = 0;
    virtual int GetCurrentCapacity() const = 0;
    virtual void SetToNormalCapacity() = 0;
    virtual void SetToInfiniteCapacity() = 0;
    virtual const ReadOnlyProperty<bool>& IsWoodLogStackFull() const = 0;
    // Sends the topmost log there; false if he carries none.
    virtual bool TryPopFirstWoodStackItem(WoodLogSellTarget& target) = 0;
    virtual void PlayUpgradeEffect() = 0;
    virtual void HidePlayer() = 0;
    virtual void ShowPlayer() = 0;
    virtual void SetPlayerPosition(Vector3 position) = 0;

protected:
    ~IPlayerCharacterController() = default;
};
}
