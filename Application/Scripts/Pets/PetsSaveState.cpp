/*
 * Lists the stored fields of the pets record and opens that record for editing within the whole
 * save state.
 */
#include "Application/Scripts/Pets/PetsSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(PetsSaveState, Unknown, IsUnlocked, UnlockedPets, CurrentPrimaryPet, NewPets)

PetsSaveState& PetsSaveState::In(ApplicationSaveState& state)
{
    return state.PetsSaveState.Edit();
}
}
