#pragma once

namespace Corvalenta
{
struct AudioClip;

// Many people write clips, each with volumes of their own. All clips are therefore brought into this range, in decibels
// below the full scale. To play one more quietly, lower the volume that it is played with.
inline constexpr float QuietestClip = -22;
inline constexpr float LoudestClip = -13;

// The loudness of the clip's loudest twentieth of a second, in decibels.
float MeasureLoudness(const AudioClip& clip);
// The factor that brings the clip into the range.
float LevelingGain(const AudioClip& clip);
}
