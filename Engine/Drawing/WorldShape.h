#pragma once

#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/ShapeLayer.h"

#include <string>

namespace Corvalenta
{
enum class ShapeFacing : std::uint8_t
{
    Up,     // lies flat on the ground, with its upper edge towards the node's forward axis
    Camera, // always faces the camera, whatever the node's rotation
    Back,   // stands upright, readable for somebody who looks along the node's forward axis
};

// A flat box, disc or ring in the world that can be partly filled: pads, dials, health bars. Lengths are units.
class WorldShape final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;

    // The fraction (0 to 1) that is filled with the color. The rest shows the background color.
    float GetFill() const { return _fill; }
    void SetFill(float share);
    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }
    void SetBackground(Color color) { _background = color; }
    Vector2 Size() const { return _size; }
    void SetSize(Vector2 size) { _size = size; }

    Bounds LocalBounds() const override;
    void Draw(DrawList& frame) const override;

private:
    Matrix4 Placement() const;
    void Paint(ShapeLayer& layer) const;

    Vector2 _size{1};
    float _radius = 0; // of the corners; half the size gives a disc
    float _ring = 0;   // if above 0, only a band of this width along the edge is drawn
    Color _color = Color::White;
    Color _background = Color::Clear;
    float _border = 0; // width of a frame around the shape
    Color _borderColor = Color::White;
    float _fill = 1;
    FillDirection _fillDirection = FillDirection::Right;
    std::string _picture;      // in the middle, over the fill
    float _pictureSize = 0.6f; // fraction of the shape's shorter side
    ShapeFacing _facing = ShapeFacing::Up;
    bool _isInFront = false; // drawn over everything in the world, even if something stands in front
};
}
