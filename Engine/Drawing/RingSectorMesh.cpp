/*
 * Builds meshes for ring sectors and shares them between components that ask for the same shape
 * with the same number of segments. `SetShape` settles the number of segments, gets the mesh from
 * an engine-wide cache and hands it to the node's `MeshRenderer`. The cache holds weak pointers,
 * so it keeps no mesh alive by itself.
 */
#include "Engine/Drawing/RingSectorMesh.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <vector>

namespace Corvalenta
{
namespace
{
constexpr float SegmentAngle = 9; // degrees
constexpr int MostSegments = 120;

class RingSectorMeshes final : public EngineSystem
{
public:
    std::shared_ptr<const MeshData> Find(const RingSectorShape& shape, int segments)
    {
        // Entries whose mesh is gone are dropped first, so the search below meets only meshes that
        // can still be locked.
        std::erase_if(_entries, [](const Entry& entry) { return entry.Mesh.expired(); });
        const auto found = std::ranges::find_if(_entries, [&](const Entry& entry)
                                                { return entry.Shape == shape && entry.Segments == segments; });
        if (found != _entries.end())
        {
            return found->Mesh.lock();
        }
        auto mesh = std::make_shared<const MeshData>(MeshData::RingSector(
            shape.InnerRadius, shape.OuterRadius, shape.Height, shape.FromYaw, shape.ToYaw, segments));
        _entries.push_back({shape, segments, mesh});
        return mesh;
    }

private:
    struct Entry
    {
        RingSectorShape Shape;
        int Segments;
        std::weak_ptr<const MeshData> Mesh;
    };

    std::vector<Entry> _entries;
};
}

COMPONENT(RingSectorMesh, Component, _shape.InnerRadius, _shape.OuterRadius, _shape.Height, _shape.FromYaw,
          _shape.ToYaw, _segments)

void RingSectorMesh::SetShape(const RingSectorShape& shape)
{
    _shape = shape;
    // A quarter ring of 90 degrees gets 90 / 9 = 10 segments, a full one 40. The clamp below also
    // applies to a number set by hand, and gives an empty or reversed span one segment.
    const int segments = _segments > 0 ? _segments : CeilToInt((shape.ToYaw - shape.FromYaw) / SegmentAngle);
    auto& meshes = Engine::Current().Get<RingSectorMeshes>();
    Get<MeshRenderer>()->SetMesh(meshes.Find(shape, std::clamp(segments, 1, MostSegments)));
}
}
