#include "Engine/Drawing/Gl/VisibleWorld.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Gl/CameraView.h"
#include "Engine/Drawing/Gl/ShadowMap.h"

#include <algorithm>
#include <cmath>
#include <tuple>

namespace Corvalenta
{
namespace
{
// Solids with a larger radius do not extend the part of the world that the shadow map covers, or the map would get too
// coarse. They are ground, below all others, and hardly anything lies in their shadow.
constexpr float MaxIncludedRadius = 12;

// Shadows are soft and lie flat on the ground, so their casters need only this fraction of the details.
constexpr float ShadowDetail = 0.4f;

// In pixels. Smaller solids cannot be seen, and the shadows of solids below the second radius can't either.
constexpr float SmallestRadius = 0.35f;
constexpr float SmallestCasterRadius = 3;

// The smallest fraction of its details that a solid keeps in a crowd (see `Crowd`).
constexpr float LeastShareOfDetails = 0.4f;

// Meshes with a larger scale than this are cut into pieces, or they would stay straight where the world bends.
constexpr float LargestStraightSize = 4;

float LargestScale(const Matrix4& matrix)
{
    const auto squared = [&matrix](int axis) { return glm::dot(Vector3(matrix[axis]), Vector3(matrix[axis])); };
    return std::sqrt(std::max({squared(0), squared(1), squared(2)}));
}
}

bool VisibleWorld::PlacedMesh::IsSolid() const
{
    return Mesh->Tint.A >= 1;
}

bool VisibleWorld::PlacedMesh::CastsShadow() const
{
    return Mesh->CastsShadow && IsSolid() && !Mesh->IsUnlit;
}

void VisibleWorld::Collect(const DrawList& frame, const CameraView& view, ShadowMap& shadows)
{
    Solids.Clear();
    Outlines.Clear();
    Casters.Clear();
    SeeThroughs.clear();
    CollectMeshes(frame, view, shadows);
    CollectFlat(frame, view);
    Solids.SortByShape();
    Outlines.SortByShape();
    Casters.SortByShape();
    std::ranges::stable_sort(
        SeeThroughs, {}, [](const SeeThrough& thing)
        { return std::tuple(thing.IsInFront, thing.SortingOrder, !thing.IsOnFloor, -thing.Depth); });
}

VisibleWorld::PlacedMesh VisibleWorld::Place(const DrawnMesh& mesh, const CameraView& view, bool isBent)
{
    const float scale = LargestScale(mesh.Matrix);
    const bool isDivided = isBent && scale > LargestStraightSize;
    const GlMesh& full = _meshes.Find(mesh);
    const Vector3 center = mesh.Matrix * Vector4(full.Center, 1);
    return {&mesh, center, full.Radius * scale, view.PixelsPerUnit(center) * _detail, isDivided};
}

void VisibleWorld::CollectMeshes(const DrawList& frame, const CameraView& view, ShadowMap& shadows)
{
    _seen.clear();
    _possibleCasters.clear();
    shadows.Begin(frame.Surroundings.LightDirection);
    for (const DrawnMesh& mesh : frame.Meshes)
    {
        if (!view.SeesLayer(mesh.Layer) || mesh.Tint.A <= 0)
        {
            continue;
        }
        const PlacedMesh placed = Place(mesh, view, frame.Bend != WorldBend{});
        const Vector3 shownCenter = placed.Center + Vector3(0, frame.Bend.AmountAt(placed.Center), 0);
        const bool isSeen = view.Sees(shownCenter, placed.Radius + mesh.Outline);
        if (isSeen && placed.RadiusInPixels() > SmallestRadius)
        {
            _seen.push_back(placed);
        }
        if (placed.CastsShadow() && placed.RadiusInPixels() > SmallestCasterRadius)
        {
            _possibleCasters.push_back(placed);
            if (isSeen && placed.Radius < MaxIncludedRadius)
            {
                shadows.Include(placed.Center, placed.Radius);
            }
        }
    }

    const float share =
        std::max(static_cast<float>(Crowd) / static_cast<float>(std::max(_seen.size(), Crowd)), LeastShareOfDetails);
    for (PlacedMesh& placed : _seen)
    {
        placed.PixelsPerUnit *= share;
        AddMesh(placed, view);
    }
    shadows.Fit();
    for (const PlacedMesh& caster : _possibleCasters)
    {
        if (shadows.Covers(caster.Center, caster.Radius))
        {
            const float pixelsPerUnit = std::min(caster.PixelsPerUnit / _detail, 1 / shadows.PixelSize());
            const float detail = pixelsPerUnit * ShadowDetail * share;
            Casters.Add(_meshes.ForShadow(*caster.Mesh, detail), *caster.Mesh);
        }
    }
}

void VisibleWorld::AddMesh(const PlacedMesh& placed, const CameraView& view)
{
    const DrawnMesh& mesh = *placed.Mesh;
    const GlMesh& shape = placed.IsDivided ? _meshes.FindDivided(mesh) : _meshes.FindFor(mesh, placed.PixelsPerUnit);
    if (placed.IsSolid())
    {
        Solids.Add(shape, mesh, view.DepthOf(placed.Center));
    }
    else
    {
        SeeThroughs.push_back(
            {.SortingOrder = mesh.SortingOrder, .Depth = view.DepthOf(placed.Center), .Mesh = &mesh, .Shape = &shape});
    }
    if (mesh.Outline > 0)
    {
        Outlines.AddOutline(shape, mesh, view);
    }
}

void VisibleWorld::CollectFlat(const DrawList& frame, const CameraView& view)
{
    for (const DrawnParticle& particle : frame.Particles)
    {
        if (view.SeesLayer(particle.Layer) && view.Sees(particle.Position, particle.Size))
        {
            SeeThroughs.push_back({.Depth = view.DepthOf(particle.Position), .Particle = &particle});
        }
    }
    for (const DrawnRibbon& ribbon : frame.Ribbons)
    {
        if (view.SeesLayer(ribbon.Layer) && !ribbon.Points.empty())
        {
            SeeThroughs.push_back({.Depth = view.DepthOf(ribbon.Points.back().Position), .Ribbon = &ribbon});
        }
    }
    for (const DrawnSign& sign : frame.Signs)
    {
        if (view.SeesLayer(sign.Layer))
        {
            SeeThroughs.push_back({.IsInFront = sign.IsInFront,
                                   .SortingOrder = sign.SortingOrder,
                                   .IsOnFloor = sign.IsOnFloor,
                                   .Depth = view.DepthOf(sign.Matrix[3]),
                                   .Sign = &sign});
        }
    }
}
}
