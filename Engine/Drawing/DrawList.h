#pragma once

#include "Engine/Drawing/CameraPicture.h"
#include "Engine/Drawing/Primitive.h"
#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/Drawing/Surroundings.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Math/Pose.h"
#include "Engine/Math/Rect.h"
#include "Engine/Math/WorldBend.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace Corvalenta
{
struct DrawnMesh
{
    Primitive Shape = Primitive::Box; // a box has softened edges, round ones get coarser as they get smaller
    // In place of the shape. Not changed once drawn: a new shape is a new mesh.
    std::shared_ptr<const MeshData> Mesh{};
    Matrix4 Matrix{1};
    Color Tint = Color::White; // see-through below opacity 1
    int Layer = 0;             // 0..31, tested against the cameras' masks
    int SortingOrder = 0;      // of see-through things: higher ones are drawn over lower ones
    bool IsUnlit = false;
    bool CastsShadow = true;
    float Outline = 0; // width in units
    Color OutlineTint = Color::Black;

    bool operator==(const DrawnMesh&) const = default;
};

// A soft round spark or a symbol that always faces the camera.
struct DrawnParticle
{
    Vector3 Position{0};
    float Size = 0.1f;
    Color Tint = Color::White;
    float Angle = 0;
    char32_t Symbol = 0; // 0: a disc
    int Layer = 0;
};

// A band through the points that always faces the camera: trails and lines.
struct DrawnRibbon
{
    struct Point
    {
        Vector3 Position{0};
        float Width = 0.1f;
        Color Tint = Color::White;
    };

    std::vector<Point> Points;
    int Layer = 0;
};

// A flat layer standing in the world: texts, health bars, price tags.
struct DrawnSign
{
    ShapeLayer Shapes;
    Matrix4 Matrix{1}; // from the layer's pixels to the world
    int Layer = 0;
    int SortingOrder = 0;
    bool IsInFront = false;   // nothing in the world hides it
    bool FacesCamera = false; // whatever the matrix's rotation
    bool IsOnFloor = false;   // below the other see-through things of its order, near or far

    bool operator==(const DrawnSign&) const = default;
};

// A flat layer over the picture of all cameras, in pixels of the screen or of the target.
struct DrawnCanvas
{
    ShapeLayer Shapes;
    std::shared_ptr<const RenderTexture> Target{}; // empty: the screen
};

struct DrawnCamera
{
    Pose View;
    Matrix4 Projection{1}; // takes x right, y up, z forward
    std::uint32_t LayerMask = ~0u;
    Rect Viewport{{0, 0}, {1, 1}};                 // shares of the target
    std::optional<Color> Background{};             // empty: the sky of the surroundings
    bool KeepsPicture = false;                     // draws over what earlier cameras drew
    std::shared_ptr<const RenderTexture> Target{}; // empty: the screen
    CameraPicture Shows = CameraPicture::Colors;

    bool operator==(const DrawnCamera&) const = default;
};

// Everything one frame shows. Filled anew for each frame; a run without a picture never needs one.
struct DrawList
{
    Surroundings Surroundings;
    WorldBend Bend;
    std::vector<DrawnCamera> Cameras; // drawn in this order
    std::vector<DrawnMesh> Meshes;
    std::vector<DrawnParticle> Particles;
    std::vector<DrawnRibbon> Ribbons;
    std::vector<DrawnSign> Signs;
    std::vector<DrawnCanvas> Canvases; // the last one on top
    // Worlds of their own, each with one camera that draws into a texture.
    std::vector<DrawList> Stages;
};

// Whether two stages give the same picture, wherever they stand.
bool LookAlike(const DrawList& a, const DrawList& b);
}
