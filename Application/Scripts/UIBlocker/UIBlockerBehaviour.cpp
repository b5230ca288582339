/*
 * Lists the two node references of the touch blocker as its fields.
 */
#include "Application/Scripts/UIBlocker/UIBlockerBehaviour.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
COMPONENT(UIBlockerBehaviour, Component, _blocker, _overlay)
}
