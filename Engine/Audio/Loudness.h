#pragma once

namespace Corvalenta
{
struct AudioClip;

// Every clip is brought into this range of loudness, in decibels relative to the full scale, because the people who
// write clips choose volumes of their own. To play a clip more quietly, lower the volume that it is played with.
inline constexpr float QuietestClip = -22;
inline constexpr float LoudestClip = -13;

// The loudness of the loudest twentieth of a second, in decibels. Of a long clip, only the first two seconds count.
float MeasureLoudness(const AudioClip& clip);
// The factor that brings the clip into the range from `QuietestClip` to `LoudestClip`.
float LevelingGain(const AudioClip& clip);
}
