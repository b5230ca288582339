/*
 * Lists the fields of tones and clips and works out a clip's length.
 */
#include "Engine/Audio/AudioClip.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta
{
FIELDS(Tone, Wave, Frequency, EndFrequency, Volume, Length, Attack, Release, Start, Filter, Cutoff, EndCutoff,
       Resonance)
FIELDS(AudioClip, Tones)
REGISTER(AudioClip)

float AudioClip::Length() const
{
    float length = 0;
    float end = 0;
    for (const Tone& tone : Tones)
    {
        end = tone.Start.value_or(end) + tone.Length;
        // A long tone can end after those that follow it.
        length = std::max(length, end);
    }
    return length;
}
}
