#pragma once

namespace Corvalenta::RaraDuvavad
{
// Saved as its number.
enum class PowerUpType
{
    StrengthBoost = 0,
    SpeedBoost = 1,
    Magnet = 2
};
}
