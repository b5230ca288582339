#pragma once

namespace Corvalenta
{
class Canvas;
class Fonts;
struct DrawList;
struct ShapeLayer;

// Draws all active elements of a canvas, in the order of the tree. A group of elements that is see-through as a whole
// is first drawn into a texture, which is added to `frame`; the layer then shows that texture.
void PaintCanvas(const Canvas& canvas, const Fonts& fonts, ShapeLayer& layer, DrawList& frame);
}
