/*
 * Draws what one camera sees with OpenGL: first the shadow map, then, in the camera's part of the
 * target, the solids and outlines, the sky, and the see-through things. A camera that shows
 * normals or depth gets only the solids, drawn by another program. The steps read the lists in
 * `_world` and the map behind `_shadows`, so both must be set first. Later steps also build on
 * depths, uniforms and OpenGL state that earlier ones leave behind.
 */
#include "Engine/Drawing/Gl/WorldPass.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/Gl/ShapeBatch.h"
#include "Engine/Drawing/Gl/ShapeShaders.h"
#include "Engine/Drawing/Gl/WorldShaders.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <tuple>

#include <epoxy/gl.h>

namespace Corvalenta
{
namespace
{
// Must not exceed `_mostShadowPixels`, because `std::clamp` needs its bounds in order.
constexpr int LeastShadowPixels = 512;

Vector3 Squared(Color color)
{
    return {color.R * color.R, color.G * color.G, color.B * color.B};
}

Vector3 ToVector(Color color)
{
    return {color.R, color.G, color.B};
}
}

WorldPass::WorldPass(const Fonts& fonts, ShapeBatch& shapes, DrawingQuality quality)
    : _fonts(fonts),
      _shapes(shapes),
      // where edges are smooth, the corners of round shapes are easier to see
      _world(quality == DrawingQuality::Fine ? 1.5f : 1),
      _mostShadowPixels(quality == DrawingQuality::Fine ? 2048 : 1024),
      _meshProgram("mesh", WorldShaders::Common, {WorldShaders::MeshInstance, WorldShaders::MeshVertex},
                   {quality == DrawingQuality::Fine ? WorldShaders::SoftShadow : WorldShaders::HardShadow,
                    WorldShaders::MeshFragment}),
      _skyProgram("sky", "", {WorldShaders::SkyVertex}, {WorldShaders::SkyFragment}),
      _ribbonProgram("ribbon", WorldShaders::Common, {WorldShaders::RibbonVertex}, {WorldShaders::RibbonFragment}),
      _shapeProgram("sign", WorldShaders::Common, {ShapeShaders::Vertex},
                    {ShapeShaders::FastGradients, ShapeShaders::Fragment})
{
}

// A shadow map needs at most two pixels for each pixel of the picture. A smaller picture, such as that on a game's
// card, gets a smaller map, because the largest one would take longer to draw than the picture.
ShadowMap& WorldPass::ShadowMapFor(Vector2Int targetSize)
{
    // For 1920 x 1080, 3840 is rounded up to 4096 and then cut to the maximum; for 200 x 100, 400
    // becomes 512.
    const auto wanted = std::bit_ceil(static_cast<unsigned>(2 * std::max(targetSize.x, targetSize.y)));
    const int pixels = std::clamp(static_cast<int>(wanted), LeastShadowPixels, _mostShadowPixels);
    // A map is built only for a new size. `std::map` does not move its elements, so `_shadows`
    // survives the addition of another size.
    return _shadowMaps.try_emplace(pixels, pixels).first->second;
}

void WorldPass::DrawShadows(const DrawList& frame, const DrawnCamera& camera)
{
    // With nothing in sight, there is nothing for a shadow to fall on. At strength 0 the map may
    // keep old contents, because the fragment shader multiplies their effect by 0.
    const bool isEmpty = _world.Solids.Count() == 0 && _world.SeeThroughs.empty();
    if (!isEmpty && frame.Surroundings.Shadow > 0 && camera.Shows == CameraPicture::Colors)
    {
        glEnable(GL_CULL_FACE);
        glCullFace(GL_BACK);
        _shadows->Draw(_world.Casters);
    }
}

void WorldPass::Prepare(const GlProgram& program, const DrawList& frame, const CameraView& view) const
{
    const WorldBend& bend = frame.Bend;
    const float fogLength = frame.Surroundings.FogEnd - frame.Surroundings.FogStart;
    program.Use();
    program.Set("viewProjection", view.ViewProjection());
    // `CurvedX` bends along z: at -1, a point 100 units from the pivot along z sinks by 0.001 *
    // 100 * 100 = 10 units.
    program.Set("bend", Vector4(bend.CurvedX, bend.CurvedZ, bend.Pivot.x, bend.Pivot.z));
    // With fog from 50 to 150, a distance of 100 gives (100 - 50) * 0.01 = 0.5. Without a length,
    // the factor 0 turns the fog off.
    program.Set("fogRange", Vector2(frame.Surroundings.FogStart, fogLength > 0 ? 1 / fogLength : 0));
    program.Set("fogTint", ToVector(frame.Surroundings.FogTint));
}

void WorldPass::DrawPicture(const DrawList& frame, const DrawnCamera& camera, const CameraView& view,
                            Vector2Int targetSize)
{
    const Vector2Int corner(camera.Viewport.Min * Vector2(targetSize));
    const Vector2Int size(camera.Viewport.Size * Vector2(targetSize));
    glViewport(corner.x, corner.y, size.x, size.y);
    // `glClear` ignores the viewport, so it is the scissor that keeps it from erasing the rest of
    // the target.
    glScissor(corner.x, corner.y, size.x, size.y);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    // The sky lies at depth 1, which is also the cleared depth, so `GL_LESS` would reject it.
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    if (camera.Shows != CameraPicture::Colors)
    {
        DrawSurfaces(frame, camera, view);
        glDisable(GL_SCISSOR_TEST);
        return;
    }
    const Color background = camera.Background.value_or(Color::Clear);
    glClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
    // The depth is cleared even if the colors are kept, so this camera's things are drawn over the
    // earlier picture.
    glClear(GL_DEPTH_BUFFER_BIT | (camera.Background && !camera.KeepsPicture ? GL_COLOR_BUFFER_BIT : 0));

    DrawSolids(frame, view);
    // Comes after the solids, so that hidden sky is not shaded, and before the see-through things,
    // which write no depth and would be painted over.
    if (!camera.Background && !camera.KeepsPicture)
    {
        DrawSky(frame, camera);
    }
    DrawSeeThroughs(frame, view);
    glDisable(GL_SCISSOR_TEST);
}

void WorldPass::DrawSolids(const DrawList& frame, const CameraView& view)
{
    Prepare(_meshProgram, frame, view);
    _meshProgram.Set("toLight", -Normalized(frame.Surroundings.LightDirection));
    _meshProgram.Set("lightTint", Squared(frame.Surroundings.LightTint));
    _meshProgram.Set("ambientTop", Squared(frame.Surroundings.AmbientTop));
    _meshProgram.Set("ambientBottom", Squared(frame.Surroundings.AmbientBottom));
    _meshProgram.Set("shadowMatrix", _shadows->ToTexture());
    // Moves the point that is looked up along the normal by one and a half map pixels, or lit
    // surfaces would shade themselves.
    _meshProgram.Set("shadowOffset", _shadows->PixelSize() * 1.5f);
    _meshProgram.Set("shadowStrength", frame.Surroundings.Shadow);
    _meshProgram.Set("shadowPixel", 1.0f / static_cast<float>(_shadows->Pixels()));
    _meshProgram.Set("shadowMap", 0);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _shadows->Texture());
    _world.Solids.Draw();
    // Only the far side of an outline is drawn, so that it shows as a rim and does not cover its
    // solid.
    glCullFace(GL_FRONT);
    _world.Outlines.Draw();
    glCullFace(GL_BACK);
}

void WorldPass::DrawSurfaces(const DrawList& frame, const DrawnCamera& camera, const CameraView& view)
{
    if (!_surfaceProgram)
    {
        _surfaceProgram.emplace("surface", WorldShaders::Common,
                                GlProgram::Pieces{WorldShaders::MeshInstance, WorldShaders::SurfaceVertex},
                                GlProgram::Pieces{WorldShaders::SurfaceFragment});
    }
    const bool showsDepth = camera.Shows == CameraPicture::Depth;
    const float nothing = showsDepth ? 1 : 0;
    glClearColor(nothing, nothing, nothing, 1);
    glClear(GL_DEPTH_BUFFER_BIT | GL_COLOR_BUFFER_BIT);

    const Matrix4 unproject = glm::inverse(camera.Projection);
    // These give the z of both planes in camera space, from which the shader makes a grey: with
    // planes at -1 and -101, a point at -51 gets 50 / 100 = 0.5.
    const Vector4 near = unproject * Vector4(0, 0, -1, 1);
    const Vector4 far = unproject * Vector4(0, 0, 1, 1);
    Prepare(*_surfaceProgram, frame, view);
    _surfaceProgram->Set("toCamera", glm::mat4_cast(glm::conjugate(camera.View.Rotation)));
    _surfaceProgram->Set("unproject", unproject);
    _surfaceProgram->Set("planes", Vector2(near.z / near.w, far.z / far.w));
    _surfaceProgram->Set("showsDepth", showsDepth ? 1 : 0);
    glCullFace(GL_BACK);
    _world.Solids.Draw();
}

void WorldPass::DrawSky(const DrawList& frame, const DrawnCamera& camera)
{
    _skyProgram.Use();
    _skyProgram.Set("toWorld", glm::mat4_cast(camera.View.Rotation) * glm::inverse(camera.Projection));
    // The shader compares these with the y of a direction of length 1, so degrees become sines: 30
    // becomes 0.5.
    _skyProgram.Set("heights", glm::sin(glm::radians(frame.Surroundings.SkyAngles)));
    _skyProgram.Set("top", ToVector(frame.Surroundings.SkyTop));
    _skyProgram.Set("bottom", ToVector(frame.Surroundings.SkyBottom));
    // The shader makes the corners from `gl_VertexID`, but a core profile still demands a bound
    // vertex array.
    glBindVertexArray(_noVertices.Name());
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
}

void WorldPass::DrawSeeThroughs(const DrawList& frame, const CameraView& view)
{
    if (_world.SeeThroughs.empty())
    {
        return;
    }
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // Solids still hide see-through things, but these must not hide each other, since they are
    // blended.
    glDepthMask(GL_FALSE);
    const auto kindOf = [](const SeeThrough& thing)
    { return std::tuple(thing.IsInFront, thing.Mesh != nullptr, thing.Ribbon != nullptr); };
    for (auto first = _world.SeeThroughs.begin(); first != _world.SeeThroughs.end();)
    {
        // Only neighbours are drawn together, which keeps the order from back to front. Particles
        // and signs count as one kind, because both become shapes.
        const auto end = std::find_if(first, _world.SeeThroughs.end(),
                                      [&](const SeeThrough& thing) { return kindOf(thing) != kindOf(*first); });
        if (first->IsInFront)
        {
            // The test stays off for the rest of the loop, so this relies on the things in front
            // being last in the list. `DrawPicture` turns it on again.
            glDisable(GL_DEPTH_TEST);
        }
        DrawAlike({first, end}, frame, view);
        first = end;
    }
    glDepthMask(GL_TRUE);
}

void WorldPass::DrawAlike(std::span<const SeeThrough> things, const DrawList& frame, const CameraView& view)
{
    if (things.front().Mesh)
    {
        DrawGlass(things);
        return;
    }
    glDisable(GL_CULL_FACE);
    if (things.front().Ribbon)
    {
        _ribbons.Clear();
        for (const SeeThrough& thing : things)
        {
            _ribbons.Add(*thing.Ribbon, view.Eye());
        }
        Prepare(_ribbonProgram, frame, view);
        _ribbons.Draw();
    }
    else
    {
        _shapes.Clear();
        for (const SeeThrough& thing : things)
        {
            thing.Sign ? AddSign(*thing.Sign, view) : AddParticle(*thing.Particle, view);
        }
        Prepare(_shapeProgram, frame, view);
        _shapes.Draw(_shapeProgram);
    }
    glEnable(GL_CULL_FACE);
}

void WorldPass::DrawGlass(std::span<const SeeThrough> things)
{
    _glass.Clear();
    for (const SeeThrough& thing : things)
    {
        _glass.Add(*thing.Shape, *thing.Mesh);
    }
    _meshProgram.Use(); // with the uniforms that `DrawSolids` has set
    // Ribbons or shapes may have been drawn since `DrawSolids`, so the texture unit is set up
    // again.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _shadows->Texture());
    _glass.Draw();
}

void WorldPass::AddSign(const DrawnSign& sign, const CameraView& view)
{
    Matrix4 matrix = sign.Matrix;
    if (sign.FacesCamera)
    {
        // The axes turn towards the camera but keep their lengths, so the sign keeps its scale.
        matrix[0] = Vector4(view.Right() * glm::length(Vector3(matrix[0])), 0);
        matrix[1] = Vector4(view.Up() * glm::length(Vector3(matrix[1])), 0);
    }
    // If the sign is seen at a slant, one pixel covers more of its surface, so its smooth edges need more room.
    _shapes.Add(sign.Shapes, matrix, (sign.FacesCamera ? 1 : 4) / view.PixelsPerUnit(matrix[3]));
}

void WorldPass::AddParticle(const DrawnParticle& particle, const CameraView& view)
{
    const float cosine = std::cos(glm::radians(particle.Angle)) * particle.Size;
    const float sine = std::sin(glm::radians(particle.Angle)) * particle.Size;
    // Turns the particle within the plane of the picture: at 90 degrees and size 2, `right`
    // becomes twice the camera's up.
    const Vector3 right = view.Right() * cosine + view.Up() * sine;
    const Vector3 up = view.Up() * cosine - view.Right() * sine;
    Shape shape{
        .HalfSize = Vector2(0.5f), .Radius = 0.5f, .Softness = 0.15f, .Top = particle.Tint, .Bottom = particle.Tint};
    Vector3 center = particle.Position;
    if (particle.Symbol != 0)
    {
        shape.Kind = ShapeKind::Symbol;
        shape.Softness = 0;
        shape.Symbol = _fonts.Find(particle.Symbol, /*isBold=*/true);
        const Vector2 middle = _fonts.Extents(shape.Symbol).Center();
        // Puts the middle of the symbol, and not the origin of its glyph, on the particle's
        // position.
        center -= right * middle.x + up * middle.y;
    }
    _shapes.Add(shape, center, right, up, 1 / view.PixelsPerUnit(center));
}
}
