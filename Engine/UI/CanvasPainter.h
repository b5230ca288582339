#pragma once

namespace Corvalenta
{
class Canvas;
class Fonts;
struct ShapeLayer;

// Draws all that is active on a canvas, in the order of the tree.
void PaintCanvas(const Canvas& canvas, const Fonts& fonts, ShapeLayer& layer);
}
