#include "Engine/Audio/AudioClip.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
FIELDS(Tone, Wave, Frequency, EndFrequency, Volume, Length, Attack, Release)
FIELDS(AudioClip, Tones)
REGISTER(AudioClip)

float AudioClip::Length() const
{
    float length = 0;
    for (const Tone& tone : Tones)
    {
        length += tone.Length;
    }
    return length;
}
}
