#pragma once

namespace Corvalenta
{
class Canvas;
class Fonts;
struct DrawList;
struct ShapeLayer;

// Draws all that is active on a canvas, in the order of the tree. What is see-through as a whole becomes a picture of
// its own in the frame, which the layer shows.
void PaintCanvas(const Canvas& canvas, const Fonts& fonts, ShapeLayer& layer, DrawList& frame);
}
