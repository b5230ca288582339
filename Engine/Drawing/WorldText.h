#pragma once

#include "Engine/Drawing/Renderer.h"

#include <string>

namespace Corvalenta
{
class Painter;
struct TextLayout;
struct TextStyle;

// A text standing in the world: names, prices, counters. It may hold the tags that `TextLayout` knows.
class WorldText final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::string& Text() const { return _text; }
    void SetText(std::string text) { _text = std::move(text); }
    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }

    Bounds LocalBounds() const override;
    void Draw(DrawList& frame) const override;

private:
    TextStyle Style() const;
    TextLayout LayOut() const;

    std::string _text;
    float _size = 0.5f; // of an em, in units
    Color _color = Color::White;
    Color _background = Color::Clear; // of a plate behind the text
    Vector2 _alignment{0.5f, 0.5f};   // where the node lies in the text: 0 is left and below, 1 right and above
    float _width = 0;                 // in units, where lines are broken; 0: nowhere
    bool _isBold = true;
    bool _isOutlined = true;
    bool _facesCamera = true;
    bool _isInFront = false; // nothing in the world hides it
};
}
