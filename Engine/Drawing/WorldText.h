#pragma once

#include "Engine/Drawing/Renderer.h"

#include <string>

namespace Corvalenta
{
class Painter;
struct TextLayout;
struct TextStyle;

// A text in the world, such as a name, a price or a counter. It may contain the tags that `TextLayout` lists.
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
    float _size = 0.5f; // font size in units
    Color _color = Color::White;
    Color _background = Color::Clear; // color of the plate behind the text; clear for none
    // The point of the text that lies at the node: 0 is left and below, 1 right and above.
    Vector2 _alignment{0.5f, 0.5f};
    float _width = 0; // in units; longer lines are broken there. 0: never
    bool _isOutlined = true;
    bool _facesCamera = true;
    bool _isInFront = false; // drawn over everything in the world, even if something stands in front
};
}
