/*
 * Sets the painting clip to the element's area plus overhang, replacing any earlier clip.
 */
#include "Engine/UI/Mask.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
COMPONENT(Mask, UIComponent, _radius, _overhang)

void Mask::Prepare(PaintState& state) const
{
    state.Clip = {{state.Area.Min - _overhang.LowerLeft(), state.Area.Size + _overhang.Size()}, _radius};
}
}
