#pragma once

namespace Corvalenta::RaraDuvavad
{
// The saved record holds these numbers.
enum class PowerUpType
{
    StrengthBoost = 0,
    SpeedBoost = 1,
    Magnet = 2
};
}
