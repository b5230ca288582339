#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Values/Permille.h"

namespace Corvalenta::Application
{
// The chests that the player has gained, and the progress towards the next one.
class IChestController
{
public:
    virtual const ReadOnlyProperty<Utils::Permille>& GetChestProgression() = 0;
    // Returns the new progress, which may be more than a whole chest.
    virtual Utils::Permille IncreaseChestProgressionForGames(Utils::Permille increase) = 0;
    virtual void SetProgressForGamesTo(Utils::Permille progress) = 0;

    virtual RewardChest GainChest() = 0;
    virtual bool RemoveChest(const ChestId& chestId) = 0;
    // One that was found in the world; it is opened at once and never saved.
    virtual RewardChest OpenHiddenChest() = 0;

protected:
    ~IChestController() = default;
};
}
