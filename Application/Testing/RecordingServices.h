/*
 * Lets tests check pulses, sounds and frame rates without a device. Pulses and sounds are kept as
 * a growing history in the order of the calls. Frame rates are different: their list shows only
 * the targets held at the moment, since each handle adds its rate when made and removes it when
 * destroyed.
 */
#pragma once

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Services/Service.h"

#include <algorithm>
#include <vector>

// Stand in for services of the device. They do nothing but collect what is asked of them.
namespace Corvalenta::Application
{
// The switch for haptics is ignored, so pulses are collected even after they were turned off.
class RecordingHaptics final : public Service, public IHapticsController
{
public:
    void SetHapticsEnabled(bool isEnabled) override {}
    void LightFeedback() override { Pulses.push_back("light"); }
    void MediumFeedback() override { Pulses.push_back("medium"); }
    void HeavyFeedback() override { Pulses.push_back("heavy"); }

    std::vector<std::string> Pulses;
};

class RecordingSounds final : public Service, public ISoundsController
{
public:
    Task<> Setup(CancellationToken ct) override { return {}; }
    void SetSoundsEnabled(bool isEnabled) override {}
    void Play(const Asset<AudioClip>& soundClip, float pitch, float volumeScale, Source source) override
    {
        // Only the clip's key is kept. Pitch, volume and source can't be checked.
        Played.push_back(soundClip.Key());
    }
    const Asset<AudioClip>& DefaultPop() const override { return _silence; }
    const Asset<AudioClip>& DefaultPop02() const override { return _silence; }
    const Asset<AudioClip>& DefaultUIShowSound() const override { return _silence; }
    const Asset<AudioClip>& DefaultUIHideSound() const override { return _silence; }
    const Asset<AudioClip>& DefaultUIButtonTapSound() const override { return _silence; }
    const Asset<AudioClip>& DefaultUIButtonCloseSound() const override { return _silence; }
    const Asset<AudioClip>& GainExperienceSound() const override { return _silence; }

    std::vector<std::string> Played;

private:
    // All default sounds return this one asset, so their keys in `Played` are the same and a test
    // can count them but not tell them apart.
    Asset<AudioClip> _silence;
};

class RecordingFrameRates final : public Service, public ITargetFrameRateController
{
public:
    std::unique_ptr<ITargetFrameRateHandle> AddTarget(FrameRate frameRate) override
    {
        return std::make_unique<Handle>(Held, frameRate);
    }
    void ResetFrameRateTracking() override {}
    void SendFrameRateTrackingReport(const GameId& gameId, std::string reportId) override {}

    // After targets of 30, 60 and 30 this holds three entries; destroying one handle for 30 leaves
    // 60 and 30.
    std::vector<FrameRate> Held;

private:
    class Handle final : public ITargetFrameRateHandle
    {
    public:
        Handle(std::vector<FrameRate>& held, FrameRate frameRate) : _held(held), _frameRate(frameRate)
        {
            _held.push_back(frameRate);
        }
        // Removes the first equal rate, which needn't be the entry this handle added, but equal
        // entries are interchangeable. The rate must still be in the list, so tests may read
        // `Held` but not remove from it.
        ~Handle() override { _held.erase(std::ranges::find(_held, _frameRate)); }
        FrameRate GetFrameRate() const override { return _frameRate; }

    private:
        // Refers to the recorder's own list, so each handle must be destroyed before the recorder.
        std::vector<FrameRate>& _held;
        FrameRate _frameRate;
    };
};
}
