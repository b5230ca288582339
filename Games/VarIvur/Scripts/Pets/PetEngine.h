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
// What all pets of a scene share: the ground that they walk on and dig in, and the player.
class PetEngine final : public Component
{
public:
    static constexpr std::size_t MostHoles = 30;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override { BuildNavMesh(); }

    void BuildNavMesh();
    // Below this node. The oldest one closes when there are too many.
    void AddHole(const Pose& pose);

    Ref<Node> PlayerTransform;

private:
    std::vector<Template<Node>> _petPrefabs; // the kinds that there are; the scene places its own
    Template<Node> _holePrefab;
    Ref<NavigationSurface> _navMesh;

    std::deque<Ref<Node>> _holes;
};
}
