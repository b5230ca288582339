#include "Engine/Tweens/Oscillation.h"

#include "Engine/Math/Noise.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Corvalenta::Detail
{
float PunchAt(float share, int vibration, float elasticity)
{
    // A sine with one half wave for each swing. From its first peak to the end it fades evenly.
    const float swings = static_cast<float>(std::max(vibration, 1)) + 1;
    const float wave = std::sin(std::numbers::pi_v<float> * swings * share);
    const float firstPeak = 0.5f / swings;
    const float decay = std::clamp((1 - share) / (1 - firstPeak), 0.0f, 1.0f);
    return wave * decay * (wave < 0 ? elasticity : 1);
}

Vector3 ShakeAt(float share, int vibration)
{
    // Noise rarely leaves the middle half of its range, so that half is stretched to -1..1.
    const float time = share * static_cast<float>(vibration);
    const auto tremble = [time](float row) { return std::clamp((Noise(time, row) - 0.5f) * 4, -1.0f, 1.0f); };
    // Each axis has a row of the noise for itself, half-way between whole numbers, where it is strongest.
    return Vector3{tremble(0.5f), tremble(17.5f), tremble(41.5f)} * (1 - share);
}
}
