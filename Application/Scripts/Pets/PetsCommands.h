/*
 * Holds the changes that can be made to the saved record of pets, each as a small value whose
 * Execute edits the record it is given.
 */
#pragma once

#include "Application/Scripts/Pets/PetId.h"
#include "Application/Scripts/Pets/PetsSaveState.h"
#include "Application/Scripts/SaveState/OwnedIds.h"

namespace Corvalenta::Application
{
struct UnlockPetCommand
{
    PetId Pet;
    bool IsNew = false;

    void Execute(PetsSaveState& pets) const { UnlockOnce(pets.UnlockedPets, pets.NewPets, Pet.Value, IsNew); }
};

struct SetPrimaryPetCommand
{
    std::optional<PetId> Pet;

    /* A missing pet and a pet whose id has no text both clear the saved choice. */
    void Execute(PetsSaveState& pets) const { pets.CurrentPrimaryPet = Pet ? Pet->Value : std::nullopt; }
};

struct ClearNewPetsCommand
{
    void Execute(PetsSaveState& pets) const
    {
        /* Without a list there is nothing to clear, so the record is not opened for editing. */
        if (pets.NewPets.Exists())
        {
            pets.NewPets.Edit().clear();
        }
    }
};

struct SetPetsUnlocked
{
    bool Unlocked = false;

    void Execute(PetsSaveState& pets) const { pets.IsUnlocked = Unlocked; }
};
}
