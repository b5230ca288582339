/*
 * Defines the component on top of UIRootBase, with no fields of its own.
 */
#include "Application/Scripts/Startup/PregameUI.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
COMPONENT(ApplicationPregameUIRoot, UIRootBase)
}
