#include "Application/Scripts/BackAttachments/BackAttachmentBehaviour.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(BackAttachmentBehaviour)
COMPONENT(UIBackAttachmentsBehaviour, ScaledUIModel, _uiOffset)
}
