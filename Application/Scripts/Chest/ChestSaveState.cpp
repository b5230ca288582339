/*
 * Names the saved fields of a chest, including unknown ones.
 */
#include "Application/Scripts/Chest/ChestSaveState.h"

namespace Corvalenta::Application
{
FIELDS(ChestSaveState, Unknown, Guid, HomeGridGuid, ConfigType)
}
