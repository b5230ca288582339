#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
COMPONENT(CharacterInterActionPoint, Component, _indicator, _interaction)

void CharacterInterActionPoint::ShowIndicator()
{
    _indicator->SetActive(true);
    _indicator->SetRotation(FromEuler(0, 0, 0));
}
}
