/*
 * Lists `_homePortal` as the one field of `EnvironmentEngine`.
 */
#include "Games/RaraDuvavad/Scripts/Environment/EnvironmentEngine.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::RaraDuvavad
{
COMPONENT(EnvironmentEngine, Component, _homePortal)
}
