#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"

#include <cstddef>
#include <optional>
#include <utility>
#include <vector>

namespace Corvalenta
{
class CameraView;
struct DrawnMesh;
struct GlMesh;

// Draws many meshes with few driver calls: neighbors in the batch that have the same shape are drawn as instances of
// one call.
class MeshBatch
{
public:
    MeshBatch();

    void Clear();
    void Add(const GlMesh& shape, const DrawnMesh& mesh);

    // Adds a solid. `depth` is its distance from the camera. `SortByShape` puts curved solids first, and the nearest
    // of each shape before the others, so that pixels hidden behind them need not be shaded.
    void Add(const GlMesh& shape, const DrawnMesh& mesh, float depth);

    // Adds a copy of the mesh that is enlarged by the width of its outline. Draw it with front faces culled, so that
    // only the rim shows around the mesh.
    void AddOutline(const GlMesh& shape, const DrawnMesh& mesh, const CameraView& view);

    std::size_t Count() const { return _entries.size(); }

    // Groups equal shapes, so that few driver calls are needed. Only for solids: see-through meshes must keep their
    // order.
    void SortByShape();

    // The caller must select the shader program first.
    void Draw();

private:
    struct Instance
    {
        Vector4 Rows[3]; // of the mesh's matrix
        Color Tint;
        Vector4 Edge; // insets per axis, outline
        float Glow;
    };

    struct Entry
    {
        const GlMesh* Shape;
        bool IsMirrored;              // a mirroring matrix reverses the direction of its triangles
        int Index;                    // of the entry's instance in `_instances`
        std::optional<float> Depth{}; // only for curved solids, which are sorted by depth

        std::pair<const GlMesh*, bool> Kind() const { return {Shape, IsMirrored}; }
    };

    static Instance InstanceOf(const DrawnMesh& mesh);
    void Add(const GlMesh& shape, const DrawnMesh& mesh, const Instance& instance);

    GlObject _buffer;
    std::vector<Entry> _entries;
    std::vector<Instance> _instances; // in the order of `Add`
    // The instances in the order of `_entries`, as the driver gets them.
    std::vector<Instance> _ordered;
};
}
