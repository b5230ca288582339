/*
 * Names the saved fields of a progress record, including unknown ones.
 */
#include "Application/Scripts/Chest/ChestProgression.h"

namespace Corvalenta::Application
{
FIELDS(ChestProgression, Unknown, Id, ProgressPermilles)
}
