#pragma once

#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/UI/Graphic.h"

#include <memory>
#include <string>

namespace Corvalenta
{
// A rounded box, an icon of the font, the colorful picture that goes with a name, or what a camera sees.
class Image final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    // "Coin", "BurgerShop": every name has a picture. An empty one leaves the box.
    void SetPicture(std::string name);
    const std::string& Picture() const { return _picture; }
    // The same name as a symbol in the image's color.
    void SetIcon(std::string name);
    void SetTexture(std::shared_ptr<const RenderTexture> texture) { _texture = std::move(texture); }

    // How much of it is drawn, from 0 to 1, in the direction that its template names.
    float GetFill() const { return _fill; }
    void SetFill(float share);
    void Fill(const Stream<float>& share) { share.Subscribe(this, &Image::SetFill); }

    // A box has no size of its own.
    Vector2 ContentSize(float maxWidth) const override { return Vector2(IsBox() ? 0 : 100); }
    void Paint(Painter& painter, const Rect& area) const override;

private:
    bool IsBox() const { return _picture.empty() && _icon.empty() && !_texture; }
    Color BottomColor() const;
    void PaintBox(Painter& painter, Rect area) const;

    std::string _picture;
    std::string _icon;
    std::shared_ptr<const RenderTexture> _texture;

    float _shade = 0;   // how much darker it is at the lower end, or lighter if negative
    float _radius = 0;  // of the corners; never more than half the shorter side
    float _outline = 0; // of an icon in shares of its size
    Color _outlineColor = Color::White;
    float _softness = 0; // width of the blurred edge
    float _shadow = 0;   // width of the shadow below
    float _lip = 0;      // height of the darker lower edge that makes the box look thick

    float _fill = 1;
    FillDirection _fillDirection = FillDirection::Right;
};
}
