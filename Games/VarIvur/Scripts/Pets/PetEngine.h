#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <deque>
#include <vector>

namespace Corvalenta
{
class NavigationSurface;
}

namespace Corvalenta::VarIvur
{
// What all pets of a scene have in common: the navigation surface, the holes, and the player whom they follow.
class PetEngine final : public Component
{
public:
    static constexpr std::size_t MostHoles = 30;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override { BuildNavMesh(); }

    void BuildNavMesh();
    // Adds a hole as a child of this node. If there are more than `MostHoles`, the oldest one closes.
    void AddHole(const Pose& pose);

    Ref<Node> PlayerTransform;

private:
    // The kinds of pets that follow the player. Not used at run time: the scene contains its pets.
    std::vector<Template<Node>> _petPrefabs;
    Template<Node> _holePrefab;
    Ref<NavigationSurface> _navMesh;

    std::deque<Ref<Node>> _holes;
};
}
