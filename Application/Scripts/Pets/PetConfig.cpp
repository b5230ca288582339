/*
 * Lists the fields of a pet's description and loads the prefab that its key refers to.
 */
#include "Application/Scripts/Pets/PetConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(PetConfig, _id, _prefab, _petName, _description)
REGISTER(PetConfig)

Task<Asset<IPetVisualsPrefab>> PetConfig::LoadPetVisuals(CancellationToken ct) const
{
    co_return co_await _prefab.Load();
}
}
