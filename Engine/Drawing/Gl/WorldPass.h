#pragma once

#include "Engine/Drawing/Gl/CameraView.h"
#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Drawing/Gl/MeshBatch.h"
#include "Engine/Drawing/Gl/RibbonBatch.h"
#include "Engine/Drawing/Gl/ShadowMap.h"
#include "Engine/Drawing/Gl/VisibleWorld.h"

#include <cstddef>
#include <cstdint>
#include <map>
#include <optional>
#include <span>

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

    // Draws the shadow map first; then `begin` must bind the framebuffer for the picture. Returns how many solids are
    // in sight.
    template <class Begin>
    std::size_t Draw(const DrawList& frame, const DrawnCamera& camera, Vector2Int targetSize, Begin&& begin)
    {
        const CameraView view(camera, targetSize);
        _shadows = &ShadowMapFor(targetSize);
        _world.Collect(frame, view, *_shadows);
        DrawShadows(frame, camera);
        begin();
        DrawPicture(frame, camera, view, targetSize);
        return _world.Solids.Count();
    }

    // Call between two frames: releases the meshes that nobody uses any more.
    void Tidy() { _world.Tidy(); }

private:
    ShadowMap& ShadowMapFor(Vector2Int targetSize);
    void DrawShadows(const DrawList& frame, const DrawnCamera& camera);
    void DrawPicture(const DrawList& frame, const DrawnCamera& camera, const CameraView& view, Vector2Int targetSize);
    void DrawSolids(const DrawList& frame, const CameraView& view);
    void DrawSurfaces(const DrawList& frame, const DrawnCamera& camera, const CameraView& view);
    void DrawSky(const DrawList& frame, const DrawnCamera& camera);
    void DrawSeeThroughs(const DrawList& frame, const CameraView& view);
    void DrawAlike(std::span<const SeeThrough> things, const DrawList& frame, const CameraView& view);
    void DrawGlass(std::span<const SeeThrough> things);
    void AddSign(const DrawnSign& sign, const CameraView& view);
    void AddParticle(const DrawnParticle& particle, const CameraView& view);
    void Prepare(const GlProgram& program, const DrawList& frame, const CameraView& view) const;

    const Fonts& _fonts;
    ShapeBatch& _shapes;
    VisibleWorld _world;
    int _mostShadowPixels;
    std::map<int, ShadowMap> _shadowMaps; // by their width in pixels
    ShadowMap* _shadows = nullptr;        // of the picture that is being drawn
    GlProgram _meshProgram;
    GlProgram _skyProgram;
    GlProgram _ribbonProgram;
    GlProgram _shapeProgram;
    std::optional<GlProgram> _surfaceProgram; // only created for a camera that shows normals or depth
    GlObject _noVertices{GlKind::VertexArray};
    MeshBatch _glass;
    RibbonBatch _ribbons;
};
}
