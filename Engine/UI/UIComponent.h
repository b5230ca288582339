#pragma once

#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/Math/Rect.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/UIElement.h"

#include <optional>

namespace Corvalenta
{
class Painter;

// How an element and everything below it are drawn.
struct PaintState
{
    Rect Area;         // of the element, in its own units
    Matrix4 Matrix{1}; // from there to pixels
    float Opacity = 1;
    Color Tint = Color::White;       // multiplied into all colors
    float Faded = 0;                 // share of the colors that is lost
    std::optional<ShapeClip> Clip{}; // what children show of themselves, in the element's units

    // These leave the element's own position and size alone: only the picture changes.
    void Scale(float scale);
    void Move(Vector2 way);
    void Turn(float degrees);
};

// What elements are made of. Drawing changes nothing, and a run without a picture never calls it.
class UIComponent : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    // Before anything of the element is drawn.
    virtual void Prepare(PaintState& state) const {}
    // Over what is drawn already; the element's children come later.
    virtual void Paint(Painter& painter, const Rect& area) const {}
};
}
