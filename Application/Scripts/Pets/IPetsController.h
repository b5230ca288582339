#pragma once

#include "Application/Scripts/Pets/PetId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveMap.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IPetConfig;

// The pets that the player owns. One of them, the primary pet, accompanies him in the game Home.
class IPetsController
{
public:
    // As long as this is false, chests hold no pets, and Home does not let the player choose one.
    virtual bool ArePetsUnlocked() const = 0;
    // The pets that the player owns, as keys. The values have no meaning.
    virtual const ReactiveMap<PetId, bool>& Pets() const = 0;
    // Whether the player has pets that he has not yet seen among those to choose from.
    virtual const ReadOnlyProperty<bool>& HasNewPets() const = 0;
    virtual const ReadOnlyProperty<std::optional<PetId>>& PrimaryPet() const = 0;

    virtual Task<Asset<IPetConfig>> GetPetConfig(PetId petId, CancellationToken ct) = 0;
    virtual Task<std::vector<Asset<IPetConfig>>> GetAllPetConfigs(CancellationToken ct) = 0;

    // Gives the player the pet. If he did not have it yet and `isNewPet` is true, it is marked until `ClearNewPets` is
    // called.
    virtual void AddPet(const PetId& petId, bool isNewPet) = 0;
    // An empty value means that no pet accompanies the player.
    virtual void SetPrimaryPet(std::optional<PetId> petToSetPrimary) = 0;
    virtual void ClearNewPets() = 0;
    // Unlocks pets for good, unless the remote configuration forbids it. Home tries this at each start.
    virtual void TryUnlockingPetsFeature() = 0;

protected:
    ~IPetsController() = default;
};
}
