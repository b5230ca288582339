#pragma once

#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/UI/Graphic.h"

#include <memory>
#include <string>

namespace Corvalenta
{
// Shows a rounded box, an icon of the font, the colorful picture that belongs to a name, or a texture that a camera
// draws into.
class Image final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    // Shows the colorful picture of a name, such as "Coin" or "BurgerShop"; every name has one. An empty name leaves
    // only the box.
    void SetPicture(std::string name);
    const std::string& Picture() const { return _picture; }
    // Like `SetPicture`, but as a single symbol in the image's color.
    void SetIcon(std::string name);
    // Hides the picture or icon, also one that is set later, until the texture is null again.
    void SetTexture(std::shared_ptr<const RenderTexture> texture) { _texture = std::move(texture); }

    // The fraction (0 to 1) of the image that is drawn, in the direction that the template sets with `_fillDirection`.
    // A colorful picture is always drawn whole.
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

    float _shade = 0;   // how much darker the color is at the lower end; negative for lighter
    float _radius = 0;  // of the corners; limited to half the shorter side
    float _outline = 0; // width; for an icon, as a fraction of its size
    Color _outlineColor = Color::White;
    float _softness = 0; // width of the blurred edge
    float _shadow = 0;   // width of the shadow below
    float _lip = 0;      // height of the darker lower edge that makes the box look thick

    float _fill = 1;
    FillDirection _fillDirection = FillDirection::Right;
};
}
