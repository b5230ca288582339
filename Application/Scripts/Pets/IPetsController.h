#pragma once

#include "Application/Scripts/Pets/PetId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveMap.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IPetConfig;

// The pets that the player owns. One of them can be chosen as the primary pet.
class IPetsController
{
public:
    virtual bool ArePetsUnlocked() const = 0;
    // The pets that the player owns, as keys. The values have no meaning.
    virtual const ReactiveMap<PetId, bool>& Pets() const = 0;
    virtual const ReadOnlyProperty<bool>& HasNewPets() const = 0;
    virtual const ReadOnlyProperty<std::optional<PetId>>& PrimaryPet() const = 0;

    virtual Task<Asset<IPetConfig>> GetPetConfig(PetId petId, CancellationToken ct) = 0;
    virtual Task<std::vector<Asset<IPetConfig>>> GetAllPetConfigs(CancellationToken ct) = 0;

    virtual void AddPet(const PetId& petId, bool isNewPet) = 0;
    // Chooses the pet that accompanies the player. An empty value means none.
    virtual void SetPrimaryPet(std::optional<PetId> petToSetPrimary) = 0;
    virtual void ClearNewPets() = 0;
    virtual void TryUnlockingPetsFeature() = 0;

protected:
    ~IPetsController() = default;
};
}
