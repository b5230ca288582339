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
    Primitive Shape = Primitive::Box; // boxes get softened edges; round shapes get fewer segments the smaller they look
    // Shown instead of `Shape` if set. A mesh must not change once it was drawn, because the driver keeps a copy: make
    // a new mesh for a new shape.
    std::shared_ptr<const MeshData> Mesh{};
    Matrix4 Matrix{1};
    Color Tint = Color::White; // the mesh is see-through if the opacity is below 1
    int Layer = 0;             // 0..31, tested against the cameras' masks
    int SortingOrder = 0;      // among see-through things, higher ones are drawn over lower ones
    bool IsUnlit = false;
    bool CastsShadow = true;
    float Outline = 0; // width in units
    Color OutlineTint = Color::Black;

    bool operator==(const DrawnMesh&) const = default;
};

// A soft round disc, or a symbol of the fonts, that always faces the camera.
struct DrawnParticle
{
    Vector3 Position{0};
    float Size = 0.1f; // diameter of the disc, or font size of the symbol, in units
    Color Tint = Color::White;
    float Angle = 0;     // degrees, counterclockwise
    char32_t Symbol = 0; // 0 for a disc
    int Layer = 0;
};

// A band through the given points that always faces the camera, for trails and lines.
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

// A flat layer that stands in the world, such as a text, a health bar or a price tag.
struct DrawnSign
{
    ShapeLayer Shapes;
    Matrix4 Matrix{1}; // from the layer's pixels to the world
    int Layer = 0;
    int SortingOrder = 0;
    bool IsInFront = false;   // nothing in the world hides it
    bool FacesCamera = false; // ignores the matrix's rotation
    // Drawn below all other see-through things of the same `SortingOrder`, whatever their distance.
    bool IsOnFloor = false;

    bool operator==(const DrawnSign&) const = default;
};

// A flat layer drawn over the picture of all cameras. Its pixels are those of the screen, or of the target texture.
struct DrawnCanvas
{
    ShapeLayer Shapes;
    std::shared_ptr<const RenderTexture> Target{}; // empty: the screen
};

struct DrawnCamera
{
    Pose View;
    Matrix4 Projection{1}; // for points with x right, y up and z forward
    std::uint32_t LayerMask = ~0u;
    Rect Viewport{{0, 0}, {1, 1}};                 // fractions (0 to 1) of the target
    std::optional<Color> Background{};             // empty: the sky of the surroundings
    bool KeepsPicture = false;                     // draws over what earlier cameras drew
    std::shared_ptr<const RenderTexture> Target{}; // empty: the screen
    CameraPicture Shows = CameraPicture::Colors;

    bool operator==(const DrawnCamera&) const = default;
};

// Everything that one frame shows. It is filled anew for each frame that is drawn, and never in a run without a
// picture.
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
    // Separate small worlds (see `Camera::Stage`), each with exactly one camera that draws into a texture.
    std::vector<DrawList> Stages;
};

// Whether two stages give the same picture, even if they stand in different places of the world. Never true with
// particles or ribbons, which hardly ever rest.
bool LookAlike(const DrawList& a, const DrawList& b);
}
