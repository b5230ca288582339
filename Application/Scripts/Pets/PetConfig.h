#pragma once

#include "Application/Scripts/Pets/IPetConfig.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// Has its id as its key, and the label "PetConfig".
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
