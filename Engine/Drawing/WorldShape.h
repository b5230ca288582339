#pragma once

#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/ShapeLayer.h"

#include <string>

namespace Corvalenta
{
enum class ShapeFacing : std::uint8_t
{
    Up,     // lies on the node's floor, its top ahead
    Camera, // whatever the node's rotation
    Back,   // stands upright, and is read by who looks along the node's forward axis
};

// A flat box, disc or ring in the world that can be partly filled: pads, dials, health bars. Lengths are units.
class WorldShape final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;

    // The share that has the colour, from 0 to 1; the rest has the background.
    float GetFill() const { return _fill; }
    void SetFill(float share);
    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }
    void SetBackground(Color color) { _background = color; }
    Vector2 Size() const { return _size; }
    void SetSize(Vector2 size) { _size = size; }
    // Shown in its middle, over the fill. Empty: none.
    void SetPicture(std::string name) { _picture = std::move(name); }

    Bounds LocalBounds() const override;
    void Draw(DrawList& frame) const override;

private:
    Matrix4 Placement() const;
    void Paint(ShapeLayer& layer) const;

    Vector2 _size{1};
    float _radius = 0; // of the corners: half the size makes a disc
    float _ring = 0;   // only a band of this width along the edge is drawn; 0: everything
    Color _color = Color::White;
    Color _background = Color::Clear;
    float _border = 0; // a frame around it
    Color _borderColor = Color::White;
    float _fill = 1;
    FillDirection _fillDirection = FillDirection::Right;
    std::string _picture;
    float _pictureSize = 0.6f; // share of the shorter side
    ShapeFacing _facing = ShapeFacing::Up;
    bool _isInFront = false; // nothing in the world hides it
};
}
