#include "Engine/UI/Mask.h"

#include "Engine/Fields.h"

namespace Corvalenta
{
COMPONENT(Mask, UIComponent, _radius)
}
