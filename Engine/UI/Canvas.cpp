/*
 * Scales a canvas to the screen, places it and converts between world positions and pixels. Mode,
 * camera, plane distance and scale are read from the outermost canvas, while each setter changes
 * this canvas's own field and then marks the UI as changed if the node is active. Enabling
 * registers the canvas with UISystem; disabling or vanishing removes it.
 */
#include "Engine/UI/Canvas.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Effects.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
COMPONENT(Canvas, Component, _mode, _sortingOrder, _referenceSize, _matchedHeight, _planeDistance, Optional(_camera))

void Canvas::Changed()
{
    if (GetNode().IsActive())
    {
        UISystem::Current().MarkChanged();
    }
}

void Canvas::SetMode(CanvasMode mode)
{
    _mode = mode;
    Changed();
}

void Canvas::SetSortingOrder(int order)
{
    _sortingOrder = order;
    Changed();
}

void Canvas::SetReferenceSize(Vector2 size)
{
    _referenceSize = size;
    Changed();
}

void Canvas::SetMatchedHeight(std::optional<float> share)
{
    _matchedHeight = share;
    Changed();
}

void Canvas::SetCamera(Camera* camera)
{
    _camera = camera;
    Changed();
}

void Canvas::SetPlaneDistance(float distance)
{
    _planeDistance = distance;
    Changed();
}

float Canvas::ScaleFactor() const
{
    const Canvas& canvas = Outermost();
    // A screen of 1080x2400 with a reference of 1080x1920 gives (1, 1.25). The result is 1 without
    // a matched height, 1.25 with a share of 1, and about 1.118 with 0.5.
    const Vector2 scale = Vector2(Screen::Current().Size.Get()) / canvas._referenceSize;
    // The mixture is made from logarithms, so that with equal shares, a screen half as wide and twice as high keeps
    // the scale.
    return canvas._matchedHeight ? std::exp2(glm::mix(std::log2(scale.x), std::log2(scale.y), *canvas._matchedHeight))
                                 : std::min(scale.x, scale.y);
}

Camera* Canvas::GetCamera() const
{
    const Canvas& canvas = Outermost();
    if (canvas._mode == CanvasMode::Overlay)
    {
        return nullptr;
    }
    return canvas._camera ? canvas._camera.Get() : Camera::Main();
}

Vector2 Canvas::ToScreen(Vector3 position) const
{
    const Camera* camera = GetCamera();
    return camera ? Vector2(camera->WorldToScreen(position)) : Vector2(position);
}

Vector3 Canvas::ToWorld(Vector2 pixel) const
{
    const Camera* camera = GetCamera();
    return camera ? camera->ScreenToWorld({pixel, PlaneDistance()}) : Vector3(pixel, 0);
}

const Canvas& Canvas::Outermost() const
{
    const Canvas* outermost = this;
    // Goes on to the root instead of stopping at the first canvas, so the topmost one wins.
    for (const Node* node = GetNode().Parent(); node; node = node->Parent())
    {
        if (const Canvas* canvas = node->Get<Canvas>())
        {
            outermost = canvas;
        }
    }
    return *outermost;
}

bool Canvas::IsShown() const
{
    const Node* parent = GetNode().Parent();
    // Searching only active canvases could pass over a disabled one above, and this canvas would
    // count as shown.
    const Canvas* above = parent ? parent->GetAbove<Canvas>(Search::All) : nullptr;
    return IsActive() && (!above || above->IsShown());
}

Vector2 Canvas::FitToScreen()
{
    const Vector2 pixels(Screen::Current().Size.Get());
    const Camera* camera = GetCamera();
    // The height of the screen at the plane's distance, in world units, divided by its pixels: 10
    // units over 2000 pixels give 0.005.
    const float unitsPerPixel = camera ? glm::distance(ToWorld(Vector2(0)), ToWorld({0, pixels.y})) / pixels.y : 1;
    Node& node = GetNode();
    // The node's position is its pivot, so a pivot of (0.5, 0.5) on 1080x1920 pixels lies at pixel
    // (540, 960).
    const Pose pose{ToWorld(pixels * Get<UIElement>()->Pivot()),
                    camera ? camera->GetNode().Rotation() : Quaternion(1, 0, 0, 0)};
    const Vector3 scale(ScaleFactor() * unitsPerPixel);
    // Setting a pose moves all nodes below, so it is only done after a change.
    if (node.WorldPose() != pose || node.WorldScale() != scale)
    {
        node.SetWorldPose(pose);
        // Dividing by the parent's scale cancels it: a wanted scale of 2 below a parent of 0.5
        // needs 4.
        node.SetLocalScale(node.Parent() ? scale / node.Parent()->WorldScale() : scale);
    }
    // At a scale of 1.25, 1080x2400 pixels are 864x1920 units.
    return pixels / ScaleFactor();
}

void Canvas::OnEnabled()
{
    UISystem::Current().Add(*this);
    std::ranges::for_each(GetNode().GetAllBelow<Appear>(Search::Active), &Appear::Begin);
}

void Canvas::OnDisabled()
{
    UISystem::Current().Remove(*this);
}

void Canvas::OnVanished()
{
    UISystem::Current().Remove(*this);
}
}
