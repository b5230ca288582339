/*
 * Turns a set of road sections into one continuous road. The layout task works in three passes
 * with a frame between them: it chains the sections along z, each beginning where the one before
 * ended, then applies colors and snaps the collectables to the grid, and last sets the
 * collectables to the height of the road. The order matters, because the height is looked up at
 * the snapped place in the world.
 */
#include "Games/DedozIvozir/Scripts/Level/RoadLayout.h"

#include "Engine/Core/Log.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tasks/Waits.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPlan.h"
#include "Games/DedozIvozir/Scripts/Level/WallVisual.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

namespace Corvalenta::DedozIvozir
{
namespace
{
constexpr float HalfRoadWidth = 2.5f;

// Rounds to the nearest multiple of `step`: 6 with a step of 2.5 is 2.4 steps, which becomes 2 and
// gives 5.
float Snapped(float value, float step)
{
    return static_cast<float>(RoundToInt(value / step)) * step;
}

void ClampItemPosition(Node& item)
{
    const Vector3 place = item.LocalPosition();
    item.SetLocalPosition({Snapped(place.x, DedozIvozirStatic::DEFAULT_X_DISTANCE), place.y,
                           Snapped(place.z, DedozIvozirStatic::DEFAULT_Z_DISTANCE)});
    if (std::abs(item.LocalPosition().x) > HalfRoadWidth)
    {
        LogError("Collectable out of road (x>2.5f), Disabling it..");
        item.SetActive(false);
    }
}

void SetItemOnTopOfRoad(Node& item)
{
    const auto height = DedozIvozirStatic::GetRoadHeightOnPosition(item.Position());
    if (height)
    {
        item.SetPosition(WithY(item.Position(), *height));
    }
    else
    {
        LogError("Road height check on item failed, item name {}, disabling it...", item.Name());
    }
    item.SetActive(height.has_value());
}
}

REGISTER(DedozIvozirLevelSectionVisuals)

float DedozIvozirLevelSectionVisuals::LayAt(float z)
{
    // The plan adds its road as a child of this node, so it must run before the children are
    // measured.
    if (auto* plan = Get<RoadPlan>())
    {
        plan->Build();
    }
    // Start with the bounds the wrong way round. They stay so if no child has a mesh, which the
    // check after the loop detects.
    float lowest = std::numeric_limits<float>::max();
    float highest = std::numeric_limits<float>::lowest();
    for (Node* piece : GetNode().Children())
    {
        if (const auto* mesh = piece->Get<MeshRenderer>())
        {
            const float middle = piece->LocalPosition().z;
            const float half = piece->LocalScale().z * mesh->LocalBounds().Size().z / 2;
            // Center the piece across the road at height zero, but keep its z, which says where
            // along the road it belongs.
            piece->SetLocalPosition({0, 0, middle});
            lowest = std::min(lowest, middle - half);
            highest = std::max(highest, middle + half);
        }
    }
    if (lowest > highest)
    {
        LogError("No mesh attached to {}!", GetNode().Name());
        lowest = highest = 0;
    }
    // A road from -5 to 15 in local z, laid at 30, puts the node at 35 and ends at 50.
    GetNode().SetPosition({0, 0, z - lowest});
    return z - lowest + highest;
}

std::vector<CollectableVisual*> DedozIvozirLevelSectionVisuals::ApplyValues() const
{
    const auto collectables = GetNode().GetAllBelow<CollectableVisual>(Search::All);
    for (CollectableVisual* collectable : collectables)
    {
        collectable->SetColors();
        ClampItemPosition(collectable->GetNode());
    }
    for (GateVisual* gate : GetNode().GetAllBelow<GateVisual>(Search::Active))
    {
        gate->SetColor();
    }
    for (WallVisual* wall : GetNode().GetAllBelow<WallVisual>(Search::Active))
    {
        wall->SetColors();
    }
    return collectables;
}

Task<std::vector<Ref<CollectableVisual>>> ApplySectionValuesAndPositions(Node& parent,
                                                                         DedozIvozirLevelSectionVisuals& startSection,
                                                                         DedozIvozirLevelSectionVisuals& endSection,
                                                                         CancellationToken ct)
{
    // The start section comes first and the end section last, wherever they are in the tree. The
    // loop skips both, so they aren't laid twice.
    std::vector<Ref<DedozIvozirLevelSectionVisuals>> sections{startSection};
    for (auto* section : parent.GetAllBelow<DedozIvozirLevelSectionVisuals>(Search::Active))
    {
        if (section != &startSection && section != &endSection)
        {
            sections.emplace_back(section);
        }
    }
    sections.emplace_back(endSection);

    float next = 0;
    for (const auto& section : sections)
    {
        next = section->LayAt(next);
    }
    co_await NextFrame();

    std::vector<Ref<CollectableVisual>> collectables;
    for (const auto& section : sections)
    {
        const auto own = section->ApplyValues();
        collectables.insert(collectables.end(), own.begin(), own.end());
    }
    co_await NextFrame();

    for (const auto& collectable : collectables)
    {
        SetItemOnTopOfRoad(collectable->GetNode());
    }
    co_return collectables;
}
}
