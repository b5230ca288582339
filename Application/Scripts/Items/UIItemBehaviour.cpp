/*
 * Registers UIItemBehaviour, whose code lies in its header and base class.
 */
#include "Application/Scripts/Items/UIItemBehaviour.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(UIItemBehaviour)
}
