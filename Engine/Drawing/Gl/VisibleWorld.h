#pragma once

#include "Engine/Drawing/Gl/MeshBatch.h"
#include "Engine/Drawing/Gl/MeshStore.h"

#include <cstddef>
#include <vector>

namespace Corvalenta
{
class CameraView;
class ShadowMap;
struct DrawList;
struct DrawnMesh;
struct DrawnParticle;
struct DrawnRibbon;
struct DrawnSign;

// One of the things that are drawn from the back to the front. Exactly one of the pointers to what is drawn is set.
struct SeeThrough
{
    bool IsInFront = false;
    int SortingOrder = 0;
    bool IsOnFloor = false;
    float Depth = 0;
    const DrawnMesh* Mesh = nullptr;
    const GlMesh* Shape = nullptr; // of the mesh
    const DrawnParticle* Particle = nullptr;
    const DrawnRibbon* Ribbon = nullptr;
    const DrawnSign* Sign = nullptr;
};

// So many solids in sight are a crowd, which hides most of itself.
inline constexpr std::size_t Crowd = 2000;

// What a camera sees of a frame, sorted for drawing.
class VisibleWorld
{
public:
    // At 1.5, solids have the details that they need at one and a half times their size.
    explicit VisibleWorld(float detail) : _detail(detail) {}

    // Tells the shadow map what it has to cover.
    void Collect(const DrawList& frame, const CameraView& view, ShadowMap& shadows);

    // Between two frames.
    void Tidy() { _meshes.Tidy(); }

    MeshBatch Solids;
    MeshBatch Outlines;
    MeshBatch Casters; // of shadows, seen or not
    std::vector<SeeThrough> SeeThroughs;

private:
    struct PlacedMesh
    {
        const DrawnMesh* Mesh;
        Vector3 Center;
        float Radius;
        float PixelsPerUnit;
        bool IsDivided;

        float RadiusInPixels() const { return Radius * PixelsPerUnit; }
        bool IsSolid() const;
        bool CastsShadow() const;
    };

    PlacedMesh Place(const DrawnMesh& mesh, const CameraView& view, bool isBent);
    void AddMesh(const PlacedMesh& placed, const CameraView& view);
    void CollectMeshes(const DrawList& frame, const CameraView& view, ShadowMap& shadows);
    void CollectFlat(const DrawList& frame, const CameraView& view);

    float _detail;
    MeshStore _meshes;
    std::vector<PlacedMesh> _seen;
    std::vector<PlacedMesh> _possibleCasters;
};
}
