#include "Application/Scripts/AvatarFaces/AvatarFaceBehaviour.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(AvatarFaceBehaviour)
REGISTER(UIAvatarFaceBehaviour)
}
