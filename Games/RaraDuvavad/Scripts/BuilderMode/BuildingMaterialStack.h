#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
// The timber that is thrown for the next house, and that which waits below it.
class BuildingMaterialStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void CreateBuildingMaterials();
    // Gives away the topmost. `hasMore`: there is wood for another house.
    Node& DepositBuildingMaterial(bool hasMore);

private:
    void AddWaitingMaterial();

    Template<Node> _material;
    Template<Node> _disappearEffectSmall;
    float _buildingMaterialOffset = 0.345f;
    float _bottomMaterialScale = 0.5f;
    std::vector<Ref<Node>> _buildingMaterials; // the first one is on top
};
}
