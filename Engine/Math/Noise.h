#pragma once

namespace Corvalenta
{
// Smooth random landscape within 0..1, the same in every run; 0.5 at whole numbers.
float Noise(float x, float y);
}
