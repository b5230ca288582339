#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
// The timber on the screen: a large piece that is thrown for the next house, and a small one that waits below it.
class BuildingMaterialStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void CreateBuildingMaterials();
    // Removes the large piece and returns it. `hasMore` says whether there is wood for yet another house.
    Node& DepositBuildingMaterial(bool hasMore);

private:
    void AddWaitingMaterial();

    Template<Node> _material;
    Template<Node> _disappearEffectSmall;
    float _buildingMaterialOffset = 0.345f;    // from the large piece down to the small one
    float _bottomMaterialScale = 0.5f;         // of the small piece
    std::vector<Ref<Node>> _buildingMaterials; // the first one is on top
};
}
