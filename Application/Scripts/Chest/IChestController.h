#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Values/Permille.h"

namespace Corvalenta::Application
{
enum class SerializationTime;

// Manages the chests that the player has gained, and the progress towards the next one.
class IChestController
{
public:
    virtual const ReadOnlyProperty<Utils::Permille>& GetChestProgression() = 0;
    // Returns the new progress. It may exceed one whole chest: the caller then gains the chests and sets the rest.
    virtual Utils::Permille IncreaseChestProgressionForGames(Utils::Permille increase) = 0;
    virtual void SetProgressForGamesTo(Utils::Permille progress) = 0;

    // Gives the player a new chest. It stays pending until it is put into a slot, opened or discarded. The first two
    // chests that a player gains are tutorial chests.
    virtual RewardChest GainChest() = 0;
    // Removes a pending chest. Returns true even if there is no such chest.
    virtual bool RemoveChest(const ChestId& chestId, SerializationTime time) = 0;
    // Makes a chest that the player has found in the world. It is opened at once and never saved.
    virtual RewardChest OpenHiddenChest() = 0;

protected:
    ~IChestController() = default;
};
}
