#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"

#include <vector>

namespace Corvalenta::DedozIvozir
{
class CollectableVisual;

// A section of the road. Its direct children that show a mesh are its road, centered on their nodes along z.
class DedozIvozirLevelSectionVisuals final : public Component
{
public:
    // Puts the beginning of its road at that z of the world, and returns where it ends.
    float LayAt(float z);
    // Colors everything, and snaps the collectables, which it returns, to the grid.
    std::vector<CollectableVisual*> ApplyValues() const;
};

// Lays the active sections below `parent` end to end from z = 0, between the two that are given, and sets their
// collectables on the road. Returns those. The sections are in place before the first wait.
Task<std::vector<Ref<CollectableVisual>>> ApplySectionValuesAndPositions(Node& parent,
                                                                         DedozIvozirLevelSectionVisuals& startSection,
                                                                         DedozIvozirLevelSectionVisuals& endSection,
                                                                         CancellationToken ct);
}
