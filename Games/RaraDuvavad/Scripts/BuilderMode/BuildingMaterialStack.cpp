/*
 * Keeps the timber in a list whose first piece is the next to be thrown. Each deposit hands that
 * piece out, raises the waiting one into its place and, if the wood lasts, adds a new one below.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuildingMaterialStack.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"

namespace Corvalenta::RaraDuvavad
{
COMPONENT(BuildingMaterialStack, Component, _material, _disappearEffectSmall, _buildingMaterialOffset,
          _bottomMaterialScale)

void BuildingMaterialStack::CreateBuildingMaterials()
{
    _buildingMaterials.emplace_back(_material.Instantiate(GetNode()));
    AddWaitingMaterial();
}

Node& BuildingMaterialStack::DepositBuildingMaterial(bool hasMore)
{
    // If the next house costs less than the last one, the player can afford a house for which no material was made.
    if (_buildingMaterials.empty())
    {
        _buildingMaterials.emplace_back(_material.Instantiate(GetNode()));
    }
    Node& top = *_buildingMaterials.front();
    _buildingMaterials.erase(_buildingMaterials.begin());
    // After a quick second tap the piece may still be rising and growing. Finishing that first
    // lets the throw start from the right place, with no tween pulling against it.
    CompleteTweens(top);
    _disappearEffectSmall.Instantiate(nullptr, {top.Position()});
    if (hasMore)
    {
        if (!_buildingMaterials.empty())
        {
            LocalMoveYTo(*_buildingMaterials.front(), 0, 0.7);
            ScaleTo(*_buildingMaterials.front(), 1, 0.7);
        }
        AddWaitingMaterial();
    }
    // The stack has forgotten this piece, so the caller has to destroy it.
    return top;
}

void BuildingMaterialStack::AddWaitingMaterial()
{
    Node& material = _material.Instantiate(GetNode());
    material.SetLocalPosition({0, -_buildingMaterialOffset, 0});
    material.SetLocalScale(_bottomMaterialScale);
    _buildingMaterials.emplace_back(material);
}
}
