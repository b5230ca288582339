#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"

#include <vector>

namespace Corvalenta::DedozIvozir
{
class CollectableVisual;

// A section of the road. Those of its direct children that have a mesh are the road itself, each centered on its node
// along z.
class DedozIvozirLevelSectionVisuals final : public Component
{
public:
    // Moves the section so that its road begins at this z of the world, and returns the z at which it ends.
    float LayAt(float z);
    // Applies the colors of all pieces, snaps the collectables to the grid, and returns them.
    std::vector<CollectableVisual*> ApplyValues() const;
};

// Lays the active sections below `parent` end to end from z = 0, between the start and the end section, and places
// their collectables on the road. Returns the collectables. The sections are in place before the task waits for the
// first time.
Task<std::vector<Ref<CollectableVisual>>> ApplySectionValuesAndPositions(Node& parent,
                                                                         DedozIvozirLevelSectionVisuals& startSection,
                                                                         DedozIvozirLevelSectionVisuals& endSection,
                                                                         CancellationToken ct);
}
