/*
 * Registers the fields of the sound and color settings, rejects a material list that is too short,
 * and formats multipliers.
 */
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"

#include "Engine/Json/Json.h"

#include <fmt/format.h>

#include <string>

namespace Corvalenta::DedozIvozir
{
FIELDS(SoundsConfig, UpgradeSound, PassGateSound, CollectPositiveSound, CollectNegativeSound, CollectCoinSound,
       WallCollisionSound, PunchingSound, BossGroundCollisionSound, PlayerDieSound, WhooshSound, FinalBlowSound,
       FootstepSounds)
REGISTER(SoundsConfig)

FIELDS(ColorMaterials, Materials)
REGISTER(ColorMaterials)

void ColorMaterials::Check() const
{
    // `Of` indexes by the enum's value. `Yellow` is the highest with 4, so five materials are
    // needed, the first for `NoColor`.
    if (std::ssize(Materials) <= static_cast<int>(PlayColor::Yellow))
    {
        throw JsonError{"Not enough color materials assigned"};
    }
}

std::string MultiplierText(double multiplier)
{
    return fmt::format("{:.15g}", multiplier);
}
}
