#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Values/Permille.h"

namespace Corvalenta::Application
{
enum class SerializationTime;

// The chests that the player has gained, and the progress towards the next one.
class IChestController
{
public:
    virtual const ReadOnlyProperty<Utils::Permille>& GetChestProgression() = 0;
    // Returns the new progress, which may be more than a whole chest.
    virtual Utils::Permille IncreaseChestProgressionForGames(Utils::Permille increase) = 0;
    virtual void SetProgressForGamesTo(Utils::Permille progress) = 0;

    // It is pending until it takes a slot, is opened or is given up. The first two are tutorial chests.
    virtual RewardChest GainChest() = 0;
    // From the pending ones. True also for one that is not among them.
    virtual bool RemoveChest(const ChestId& chestId, SerializationTime time) = 0;
    // One that was found in the world; it is opened at once and never saved.
    virtual RewardChest OpenHiddenChest() = 0;

protected:
    ~IChestController() = default;
};
}
