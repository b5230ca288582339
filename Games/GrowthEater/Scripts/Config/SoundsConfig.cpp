/*
 * Lists the sound fields for visitors and registers the type, so that it can be loaded.
 */
#include "Games/GrowthEater/Scripts/Config/SoundsConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::GrowthEater
{
FIELDS(SoundsConfig, EatingSound, GrowingSound, BossTakeDamageSound, BossDieSound, BossGroundSlamSound,
       LevelFailedSound)
REGISTER(SoundsConfig)
}
