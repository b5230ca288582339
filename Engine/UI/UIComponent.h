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
    Rect Area;         // the element's rectangle, in its own units
    Matrix4 Matrix{1}; // takes the element's units to pixels
    float Opacity = 1;
    Color Tint = Color::White;       // multiplied into all colors
    float Faded = 0;                 // how much color is lost: 0 none, 1 gray
    std::optional<ShapeClip> Clip{}; // if set, children are only visible inside of it; in the element's units

    // `Scale`, `Move` and `Turn` only change the picture. The element keeps its position and size.
    void Scale(float scale);
    void Move(Vector2 way);
    void Turn(float degrees);
};

// Base of all components that change how an element is drawn. `Prepare` and `Paint` must not change anything in the
// game, because a run without pictures never calls them.
class UIComponent : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    // Called before anything of the element is drawn.
    virtual void Prepare(PaintState& state) const {}
    // Draws this component over what the element's earlier components have drawn. The element's children are drawn
    // later.
    virtual void Paint(Painter& painter, const Rect& area) const {}
};
}
