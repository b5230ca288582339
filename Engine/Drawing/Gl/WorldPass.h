#pragma once

#include "Engine/Drawing/Gl/CameraView.h"
#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Drawing/Gl/MeshBatch.h"
#include "Engine/Drawing/Gl/MeshStore.h"
#include "Engine/Drawing/Gl/RibbonBatch.h"
#include "Engine/Drawing/Gl/ShadowMap.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Corvalenta
{
enum class DrawingQuality : std::uint8_t;
class Fonts;
class ShapeBatch;
struct DrawList;

// Draws what one camera sees of the world.
class WorldPass
{
public:
    WorldPass(const Fonts& fonts, ShapeBatch& shapes, DrawingQuality quality);

    // Into the framebuffer that `begin` binds, once the shadows are drawn.
    template <class Begin>
    void Draw(const DrawList& frame, const DrawnCamera& camera, Vector2Int targetSize, Begin&& begin)
    {
        const CameraView view(camera);
        Collect(frame, view);
        DrawShadows(frame);
        begin();
        DrawPicture(frame, camera, view, targetSize);
    }

    // Between two frames.
    void Tidy() { _meshes.Tidy(); }

private:
    // Drawn from the back to the front.
    struct SeeThrough
    {
        bool IsInFront = false;
        int SortingOrder = 0;
        float Depth = 0;
        const DrawnMesh* Mesh = nullptr;
        const DrawnParticle* Particle = nullptr;
        const DrawnRibbon* Ribbon = nullptr;
        const DrawnSign* Sign = nullptr;
    };

    void Collect(const DrawList& frame, const CameraView& view);
    void CollectMeshes(const DrawList& frame, const CameraView& view);
    void DrawShadows(const DrawList& frame);
    void DrawPicture(const DrawList& frame, const DrawnCamera& camera, const CameraView& view, Vector2Int targetSize);
    void DrawSky(const DrawList& frame, const DrawnCamera& camera);
    void DrawSeeThrough(const DrawList& frame, const CameraView& view);
    void DrawAlike(std::span<const SeeThrough> things, const DrawList& frame, const CameraView& view);
    void AddSign(const DrawnSign& sign, const CameraView& view);
    void AddParticle(const DrawnParticle& particle, const CameraView& view);
    void Prepare(const GlProgram& program, const DrawList& frame, const CameraView& view) const;

    const Fonts& _fonts;
    ShapeBatch& _shapes;
    MeshStore _meshes;
    ShadowMap _shadows;
    GlProgram _meshProgram;
    GlProgram _skyProgram;
    GlProgram _ribbonProgram;
    GlProgram _shapeProgram;
    GlObject _noVertices{GlKind::VertexArray};
    MeshBatch _solids;
    MeshBatch _outlines;
    MeshBatch _casters;
    MeshBatch _glass;
    RibbonBatch _ribbons;
    std::vector<SeeThrough> _seeThrough;
};
}
