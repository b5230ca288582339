#pragma once

#include "Application/Scripts/Pets/IPetConfig.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// The description of a pet. The key of its asset is the pet's id, and the label is "PetConfig".
class PetConfig : public IPetConfig
{
public:
    void Fields(FieldVisitor& visit);

    PetId Id() const override { return PetId{_id}; }
    const std::string& PetName() const override { return _petName; }
    const std::string& Description() const override { return _description; }
    Task<Asset<IPetVisualsPrefab>> LoadPetVisuals(CancellationToken ct) const override;

private:
    std::string _id;
    AssetKey<IPetVisualsPrefab> _prefab;
    std::string _petName;
    std::string _description;
};
}
