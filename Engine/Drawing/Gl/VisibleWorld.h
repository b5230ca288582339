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

// A see-through thing, to be drawn from the back to the front. Exactly one of `Mesh`, `Particle`, `Ribbon` and `Sign`
// is set.
struct SeeThrough
{
    bool IsInFront = false;
    int SortingOrder = 0;
    bool IsOnFloor = false;
    float Depth = 0;
    const DrawnMesh* Mesh = nullptr;
    const GlMesh* Shape = nullptr; // set together with `Mesh`
    const DrawnParticle* Particle = nullptr;
    const DrawnRibbon* Ribbon = nullptr;
    const DrawnSign* Sign = nullptr;
};

// With more solids in sight than this, each one is drawn with fewer details, because nobody looks at a single one in a
// crowd.
inline constexpr std::size_t Crowd = 2000;

// Everything of a frame that one camera sees, sorted for drawing.
class VisibleWorld
{
public:
    // `detail` scales the levels of detail: at 1.5 a solid gets the details of one that looks one and a half times as
    // large.
    explicit VisibleWorld(float detail) : _detail(detail) {}

    // Replaces the lists below by what is in sight now, and sets the part of the world that the shadow map covers.
    void Collect(const DrawList& frame, const CameraView& view, ShadowMap& shadows);

    // Call between two frames: releases the meshes that nobody uses any more.
    void Tidy() { _meshes.Tidy(); }

    MeshBatch Solids;
    MeshBatch Outlines;
    MeshBatch Casters;                   // solids that throw shadows into the picture, even if they are out of sight
    std::vector<SeeThrough> SeeThroughs; // ribbons and signs even if they are out of sight

private:
    struct PlacedMesh
    {
        const DrawnMesh* Mesh;
        Vector3 Center;
        float Radius;
        float PixelsPerUnit; // times `_detail`, and less in a crowd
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
