#include "Engine/Audio/AudioMixer.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
void AudioMixer::Start(uint64_t id, AudioVoice voice)
{
    const auto covering = std::ranges::find_if(_voices, [&](const Entry& e) { return e.Voice.Covers(voice); });
    if (covering != _voices.end())
    {
        covering->Ids.push_back(id);
        return;
    }
    const auto same = std::ranges::count_if(_voices, [&](const Entry& e) { return e.Voice.HasSameClip(voice); });
    voice.TurnDown(1 / std::sqrt(1 + static_cast<float>(same)));
    if (_voices.size() == MaxVoices)
    {
        const auto passing = std::ranges::find_if(_voices, [](const Entry& entry) { return !entry.Voice.IsLooping(); });
        _voices.erase(passing != _voices.end() ? passing : _voices.begin());
    }
    _voices.push_back({{id}, std::move(voice)});
}

void AudioMixer::Stop(uint64_t id)
{
    for (Entry& entry : _voices)
    {
        if (std::erase(entry.Ids, id) > 0 && entry.Ids.empty())
        {
            entry.Voice.Stop();
        }
    }
}

// Turns down the sum of many voices, which would otherwise be cut off at the full scale. The volume comes back within
// some tenths of a second. The higher the peak, the nearer the result comes to `loudest`.
float AudioMixer::Limit(float sum)
{
    constexpr float untouched = 0.5f; // of the full scale; peaks up to this turn nothing down
    constexpr float loudest = 0.95f;
    constexpr float recovery = 1 - 1 / (0.1f * AudioVoice::SampleRate);
    _peak = std::max({std::abs(sum), _peak * recovery, untouched});
    const float room = loudest - untouched;
    return sum * (untouched + room * std::tanh((_peak - untouched) / room)) / _peak;
}

void AudioMixer::Fill(std::span<float> samples)
{
    for (float& sample : samples)
    {
        float sum = 0;
        for (Entry& entry : _voices)
        {
            if (!entry.Voice.HasEnded())
            {
                sum += entry.Voice.NextSample();
            }
        }
        sample = Limit(sum);
    }
    std::erase_if(_voices, [](const Entry& entry) { return entry.Voice.HasEnded(); });
}
}
