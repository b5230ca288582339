#include "Application/Scripts/Startup/PregameUI.h"

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
COMPONENT(ApplicationPregameUIRoot, UIRootBase)
}
