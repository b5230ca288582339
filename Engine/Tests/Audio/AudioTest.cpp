/*
 * Checks sound from single samples up to sources on nodes. An AudioVoice turns a clip into
 * samples, an AudioMixer joins voices in a buffer, and Audio and AudioSource start and record
 * plays in a running engine. Tests of voices and mixers work in samples, those with an engine in
 * frames. `AmplitudeOf` measures how strongly one frequency is heard, so that a test can tell
 * tones, filters and distortion apart.
 */
#include "Engine/Audio/Audio.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioMixer.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Audio/Loudness.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <algorithm>
#include <complex>
#include <cstdlib>
#include <gtest/gtest.h>
#include <numbers>

namespace Corvalenta
{
namespace
{
constexpr int SampleRate = AudioVoice::SampleRate;

constexpr float NormalPitch = 1;
constexpr float FullVolume = 1;
constexpr bool Once = false;
constexpr bool Looping = true;

AudioClip Beep(float length)
{
    return {{{.Frequency = 441, .Length = length, .Attack = 0, .Release = 0}}};
}

std::vector<float> Render(const AudioClip& clip)
{
    std::vector<float> samples;
    // The clip is played once, since a looping voice would not end and neither would this loop.
    for (AudioVoice voice(clip, NormalPitch, FullVolume, Once); !voice.HasEnded();)
    {
        samples.push_back(voice.NextSample());
    }
    return samples;
}

// The amplitude of one frequency among the samples.
float AmplitudeOf(double hertz, std::span<const float> samples)
{
    // The samples are multiplied by a turning unit vector: other frequencies cancel out over whole
    // waves, and the wanted one adds up. A sine splits evenly between the positive and the
    // negative frequency, hence the factor 2, so a sine of height 1 gives 1.
    std::complex<double> sum;
    for (size_t i = 0; i < samples.size(); ++i)
    {
        sum += std::polar(1.0, 2 * std::numbers::pi * hertz * i / SampleRate) * double{samples[i]};
    }
    return static_cast<float>(2 * std::abs(sum) / samples.size());
}

// There are 60 frames in a second.
void RunFrames(Engine& engine, int count)
{
    for (int i = 0; i < count; ++i)
    {
        engine.RunFrame();
    }
}

TEST(Audio, EveryPlayIsRecordedAndLastsAsLongAsItsClip)
{
    Engine engine;
    Audio& audio = engine.Get<Audio>();
    engine.GetClock().SetTimeScale(0); // sounds go on while the play stands still

    const AudioHandle low = audio.Play(Beep(0.5f));
    RunFrames(engine, 15);
    // At pitch 2 the half second shrinks to a quarter, 15 frames. Begun 15 frames late, it ends
    // together with the first sound after frame 30.
    const AudioHandle high = audio.Play(Beep(0.5f), {.Clip = "Beep", .Source = "FX1", .Pitch = 2, .Volume = 0.3f});
    RunFrames(engine, 14);
    EXPECT_TRUE(audio.IsPlaying(low));
    EXPECT_TRUE(audio.IsPlaying(high));
    RunFrames(engine, 1);
    EXPECT_FALSE(audio.IsPlaying(low));
    EXPECT_FALSE(audio.IsPlaying(high));

    ASSERT_EQ(audio.Plays().size(), 2u);
    EXPECT_NEAR(audio.Plays()[0].Time, 0, 1e-9);
    EXPECT_NEAR(audio.Plays()[1].Time, 0.25, 1e-9);
    EXPECT_EQ(audio.Plays()[1].Clip, "Beep");
    EXPECT_EQ(audio.Plays()[1].Source, "FX1");
    EXPECT_EQ(audio.Plays()[1].Pitch, 2);
    EXPECT_EQ(audio.Plays()[1].Volume, 0.3f);
}

TEST(Audio, LoopGoesOnUntilItIsStopped)
{
    Engine engine;
    Audio& audio = engine.Get<Audio>();

    AudioHandle sound = audio.Play(Beep(0.1f), {.IsLooping = true});
    RunFrames(engine, 600);
    EXPECT_TRUE(audio.IsPlaying(sound));
    audio.Stop(sound);
    EXPECT_FALSE(audio.IsPlaying(sound));
}

TEST(Audio, WithoutALoudspeakerThereIsOneWarning)
{
    setenv("SDL_AUDIODRIVER", "none of them", 1);
    Engine engine({.HasWindow = true});
    std::vector<LogEntry> log;
    const Subscription logged = engine.Logged.Subscribe([&](const LogEntry& entry) { log.push_back(entry); });

    for (int i = 0; i < 3; ++i)
    {
        engine.Get<Audio>().Play(Beep(0.1f));
    }
    // The variable belongs to the whole process and is removed before the assertions, since a
    // failed ASSERT leaves the test at once.
    unsetenv("SDL_AUDIODRIVER");

    EXPECT_EQ(engine.Get<Audio>().Plays().size(), 3u);
    ASSERT_EQ(log.size(), 1u);
    EXPECT_EQ(log[0].Severity, LogSeverity::Warning);
}

TEST(AudioSource, PlaysForAsLongAsItsNodeIsShown)
{
    const TemporaryFolder folder;
    Files(folder.Path()).Write("Sounds.json", R"([
        {"key": "Motor", "AudioClip": {"tones": [{"wave": "Triangle", "frequency": 80, "length": 0.5}]}},
        {"key": "Horn", "AudioClip": {"tones": [{"frequency": 400, "length": 0.25}, {"length": 0.25}]}},
        {"key": "Car", "template": {"AudioSource": {"clip": "Motor", "isLooping": true, "volume": 0.5}}}])");
    Engine engine;
    Assets& assets = engine.Get<Assets>();
    assets.AddFolder({folder.Path(), {"Engine"}});
    const auto car = assets.Load<AudioSource>("Car");
    const auto horn = assets.Load<AudioClip>("Horn");
    engine.RunFrame();

    AudioSource& source = Template<AudioSource>(car).Instantiate();
    EXPECT_FALSE(source.IsPlaying());
    // The horn's second tone has no frequency, but its quarter second counts: the sound lasts 30
    // frames. The volume 0.5 is multiplied by the source's own 0.5, which gives the recorded 0.25.
    source.PlayOnce(horn, 0.5f);
    RunFrames(engine, 29);
    EXPECT_TRUE(source.IsPlaying());
    RunFrames(engine, 1);
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    RunFrames(engine, 100);
    EXPECT_TRUE(source.IsPlaying());
    source.GetNode().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());

    const auto& plays = engine.Get<Audio>().Plays();
    ASSERT_EQ(plays.size(), 2u);
    EXPECT_EQ(plays[0].Clip, "Horn");
    EXPECT_EQ(plays[0].Volume, 0.25f);
    EXPECT_EQ(plays[1].Clip, "Motor");
    EXPECT_EQ(plays[1].Source, source.GetNode().Path());
}

// The mixer joins sounds that begin together, unless the later one is louder.
float Louder(int index)
{
    // From 1 for the first sound to 1.199 for the 200th, each is louder than the one before and so
    // gets a voice of its own.
    return 1 + 0.001f * static_cast<float>(index);
}

TEST(AudioMixer, OldestSoundsMakeRoom)
{
    AudioMixer mixer;
    for (int i = 0; i < 200; ++i)
    {
        mixer.Start(i, AudioVoice(Beep(i == 199 ? 0.2f : 0.1f), NormalPitch, Louder(i), Once));
    }
    EXPECT_EQ(mixer.VoiceCount(), AudioMixer::MaxVoices);

    std::vector<float> samples(SampleRate / 10 + 10);
    // The buffer is ten samples longer than a beep of 0.1 seconds, so the short ones have ended.
    // If the newest sound had been refused instead of the oldest dropped, none would be left.
    mixer.Fill(samples);
    EXPECT_EQ(mixer.VoiceCount(), 1u) << "the last one, which is the longest";
}

TEST(AudioMixer, ALoopOutlastsAnyNumberOfShortSounds)
{
    AudioMixer mixer;
    for (int i = 0; i < 100; ++i)
    {
        // The loop is the oldest sound and would be the first to go if age alone decided.
        mixer.Start(i, AudioVoice(Beep(0.1f), NormalPitch, Louder(i), i == 0 ? Looping : Once));
    }
    std::vector<float> samples(SampleRate / 5);
    mixer.Fill(samples);
    EXPECT_EQ(mixer.VoiceCount(), 1u);
}

TEST(AudioMixer, TenSoundsAtOnceKeepTheShapeOfTheirWave)
{
    AudioMixer mixer;
    for (int i = 0; i < 10; ++i)
    {
        mixer.Start(i, AudioVoice(Beep(1), NormalPitch, 0.6f * Louder(i), Once));
    }
    std::vector<float> samples(SampleRate);
    mixer.Fill(samples);
    EXPECT_LT(std::ranges::max(samples), 1);
    // Ten nearly equal waves of 0.6 add up to about 6. Cutting them off at 1 would flatten them
    // and add a strong third harmonic, so the check at 3 * 441 hertz demands that the whole wave
    // is made smaller.
    EXPECT_GT(AmplitudeOf(441, samples), 0.8f);
    EXPECT_LT(AmplitudeOf(3 * 441, samples), 0.01f);
}

TEST(AudioMixer, ShotsInEachFrameAreHeardAsSeparateOnes)
{
    AudioMixer mixer;
    const AudioClip shot = Beep(0.045f);
    std::vector<float> frame(SampleRate / 60);
    int pauses = 0;
    for (int i = 0; i < 60; ++i)
    {
        mixer.Start(i, AudioVoice(shot, NormalPitch, FullVolume, Once));
        mixer.Fill(frame);
        pauses += mixer.VoiceCount() == 0;
    }
    // A shot of 0.045 seconds lasts 2.7 frames. Those of the next two frames join it without
    // making it longer, so after every third frame there is no voice: 60 / 3 = 20.
    EXPECT_EQ(pauses, 20) << "three shots are heard as one, which ends before the fourth";
}

TEST(AudioMixer, ASoundThatIsHeardAsOneWithAnotherOutlastsIt)
{
    AudioMixer mixer;
    std::vector<float> frame(SampleRate / 60);
    for (const int id : {1, 2})
    {
        mixer.Start(id, AudioVoice(Beep(1), NormalPitch, FullVolume, Once));
    }
    for (const int id : {1, 2})
    {
        mixer.Fill(frame);
        EXPECT_EQ(mixer.VoiceCount(), 1u);
        // Stopping 1 must leave the shared voice to 2. Only when both are stopped does it end,
        // within the one frame that is filled last.
        mixer.Stop(id);
    }
    mixer.Fill(frame);
    EXPECT_EQ(mixer.VoiceCount(), 0u);
}

TEST(AudioVoice, TonesWithAStartSoundTogether)
{
    // A tone without a start follows the one listed before it: 800 hertz begin at 0.25 + 0.5 =
    // 0.75. The clip's length is the latest end, 1, not the sum.
    const AudioClip chord{{{.Frequency = 400, .Length = 1},
                           {.Frequency = 600, .Length = 0.5f, .Start = 0.25f},
                           {.Frequency = 800, .Length = 0.125f}}};
    EXPECT_EQ(chord.Length(), 1);
    const std::vector<float> samples = Render(chord);
    const auto part = [&](double from, double seconds)
    {
        return std::span(samples).subspan(static_cast<size_t>(from * SampleRate),
                                          static_cast<size_t>(seconds * SampleRate));
    };
    EXPECT_LT(AmplitudeOf(600, part(0, 0.25)), 0.01f);
    EXPECT_GT(AmplitudeOf(400, part(0.3, 0.25)), 0.9f);
    EXPECT_GT(AmplitudeOf(600, part(0.3, 0.25)), 0.9f);
    EXPECT_GT(AmplitudeOf(800, part(0.76, 0.05)), 0.9f);
}

TEST(AudioVoice, AFilterPassesItsOwnSideOfTheCutoff)
{
    const struct
    {
        ToneFilter Filter;
        float Passed;
    } cases[] = {{ToneFilter::LowPass, 100}, {ToneFilter::BandPass, 1000}, {ToneFilter::HighPass, 10'000}};
    for (const auto& c : cases)
    {
        // The third frequency is new only for the band-pass, where 100 and 10,000 both have to be
        // blocked; for the others it repeats one of the two.
        for (const float hertz : {100.0f, 10'000.0f, c.Passed})
        {
            const float amplitude =
                AmplitudeOf(hertz, Render({{{.Frequency = hertz, .Length = 1, .Filter = c.Filter}}}));
            EXPECT_NEAR(amplitude, hertz == c.Passed ? 1 : 0, 0.15f) << c.Passed << " against " << hertz;
        }
    }
}

TEST(AudioVoice, ASquareWaveHasNoWhistleBelowItsOwnTone)
{
    // Its eleventh harmonic lies 1,200 hertz below the sample rate.
    const std::vector<float> samples = Render({{{.Wave = Waveform::Square, .Frequency = 3900, .Length = 1}}});
    // The fundamental of a square wave is 4/pi, about 1.27, times its height. Without a remedy,
    // the harmonic at 42,900 hertz would be mirrored to 1,200 with an eleventh of that, about
    // 0.12.
    EXPECT_GT(AmplitudeOf(3900, samples), 1);
    EXPECT_LT(AmplitudeOf(1200, samples), 0.005f);
}

TEST(Loudness, ClipsThatAreTooFaintOrTooLoudAreBroughtIntoTheRange)
{
    // A sine with a fifth of the full scale has -17 dB.
    for (const auto& [volume, heard] : {std::pair{0.01f, QuietestClip}, {0.2f, -17.0f}, {3.0f, LoudestClip}})
    {
        AudioClip clip{{{.Frequency = 440, .Volume = volume, .Length = 0.3f}}};
        clip.Tones[0].Volume *= LevelingGain(clip);
        EXPECT_NEAR(MeasureLoudness(clip), heard, 0.1f);
    }
}

TEST(AudioVoice, SoundsAtItsPitchForItsLength)
{
    for (const float pitch : {1.0f, 2.0f})
    {
        AudioVoice voice(Beep(0.5f), pitch, FullVolume, Once);
        int count = 0;
        int rises = 0;
        float last = 1;
        for (; !voice.HasEnded(); ++count)
        {
            const float sample = voice.NextSample();
            ASSERT_LE(std::abs(sample), 1);
            // `last` starts at 1, so the first sample does not count as a rise. At pitch 2, 882
            // hertz for 0.25 seconds are the same 220.5 waves.
            rises += last < 0 && sample >= 0;
            last = sample;
        }
        EXPECT_NEAR(count, SampleRate / 2 / pitch, 20) << pitch;
        EXPECT_NEAR(rises, 220, 1) << "441 hertz for half a second, or twice that for half the time: pitch " << pitch;
    }
}

TEST(AudioVoice, StopsWithoutAClick)
{
    // A wave so slow that it stays at 1.
    const AudioClip drone{{{.Wave = Waveform::Square, .Frequency = 1, .Length = 0.1f, .Attack = 0, .Release = 0}}};
    AudioVoice voice(drone, NormalPitch, FullVolume, Looping);
    // Half a wave takes 0.5 seconds, so the clip of 0.1 stays at 1, and this quarter second
    // crosses two loop seams that must not dip.
    for (int i = 0; i < SampleRate / 4; ++i)
    {
        ASSERT_NEAR(voice.NextSample(), i == 0 ? 0 : 1, 1e-3);
    }
    voice.Stop();
    float last = 1;
    while (!voice.HasEnded())
    {
        const float sample = voice.NextSample();
        // With steps below 0.01, the way from 1 down to almost 0 is spread over about 100 samples
        // or more.
        ASSERT_LT(last - sample, 0.01f);
        last = sample;
    }
    EXPECT_LT(last, 0.01f);
}
}
}
