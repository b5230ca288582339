/*
 * Lists the record's members for the field visitor, `Unknown` among them.
 */
#include "Games/ExampleGame/Scripts/SaveState/ExampleGameSaveState.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::ExampleGame
{
FIELDS(ExampleGameSaveState, Unknown, StartupCount)
}
