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

// Draws many meshes with few calls: all neighbours of one shape at once.
class MeshBatch
{
public:
    MeshBatch();

    void Clear();
    void Add(const GlMesh& shape, const DrawnMesh& mesh);

    // For solids. `depth` is the distance from the camera, by which `SortByShape` lets the near ones hide the others.
    void Add(const GlMesh& shape, const DrawnMesh& mesh, float depth);

    // The mesh blown up by the width of its outline, to be drawn from behind.
    void AddOutline(const GlMesh& shape, const DrawnMesh& mesh, const CameraView& view);

    std::size_t Count() const { return _entries.size(); }

    // For when the order plays no part.
    void SortByShape();

    // With the program in use.
    void Draw();

private:
    struct Instance
    {
        Vector4 Rows[3];
        Color Tint;
        Vector4 Edge; // insets per axis, outline
        float Glow;
    };

    struct Entry
    {
        const GlMesh* Shape;
        bool IsMirrored;              // its triangles run the other way round
        int Index;                    // of its instance
        std::optional<float> Depth{}; // only of those that are drawn by it

        std::pair<const GlMesh*, bool> Kind() const { return {Shape, IsMirrored}; }
    };

    static Instance InstanceOf(const DrawnMesh& mesh);
    void Add(const GlMesh& shape, const DrawnMesh& mesh, const Instance& instance);

    GlObject _buffer;
    std::vector<Entry> _entries;
    std::vector<Instance> _instances; // as they were added
    std::vector<Instance> _ordered;
};
}
