/*
 * Turns steps of a scale into pitch factors: a table gives the half tones, and a power of two the
 * factor.
 */
#include "Application/Scripts/Sounds/SoundPitchHelper.h"

#include <array>
#include <cmath>

namespace Corvalenta::Application::SoundPitchHelper
{
namespace
{
// Half tones above the base note.
constexpr std::array MajorScale{0, 2, 4, 5, 7, 9, 11};
// Needs as many entries as the major scale, because one reference has to fit both arrays.
constexpr std::array MinorScale{0, 2, 3, 5, 7, 8, 10};
constexpr int StepsInOctave = 7;
constexpr int HalfTonesInOctave = 12;
}

float GetTonePitch(int halfTonesDelta)
{
    // 0 gives 1, 12 gives 2 and -12 gives 0.5.
    return std::exp2(static_cast<float>(halfTonesDelta) / HalfTonesInOctave);
}

float GetMusicalScalePitch(Scale scale, int delta)
{
    // In C++ the remainder of a negative number is not positive, so it is shifted into 0 to 6. For
    // -1 the step is 6 and the octave -1, which in major is -12 + 11, one half tone below the base
    // note.
    const int step = (delta % StepsInOctave + StepsInOctave) % StepsInOctave;
    const int octave = (delta - step) / StepsInOctave;
    const auto& scaleSteps = scale == Scale::Major ? MajorScale : MinorScale;
    return GetTonePitch(octave * HalfTonesInOctave + scaleSteps[static_cast<std::size_t>(step)]);
}
}
