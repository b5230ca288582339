#pragma once

#include "Application/Scripts/Sounds/DefaultSounds.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Services/Service.h"

#include <array>

namespace Corvalenta
{
class Clock;
class Control;
enum class TouchKind : std::uint8_t;
}

namespace Corvalenta::Application
{
class SoundsController final : public Service, public ISoundsController, public IInitializable
{
public:
    explicit SoundsController(const Clock& clock) : _clock(clock) {}

    void Initialize() override;
    Task<> Setup(CancellationToken ct) override;
    void SetSoundsEnabled(bool isEnabled) override { _isEnabled = isEnabled; }
    void Play(const Asset<AudioClip>& soundClip, float pitch, float volumeScale, Source source) override;

    const Asset<AudioClip>& DefaultPop() const override { return _defaultSounds.GenericPopSound; }
    const Asset<AudioClip>& DefaultPop02() const override { return _defaultSounds.GenericPop02Sound; }
    const Asset<AudioClip>& DefaultUIShowSound() const override { return _defaultSounds.UIShowSound; }
    const Asset<AudioClip>& DefaultUIHideSound() const override { return _defaultSounds.UIHideSound; }
    const Asset<AudioClip>& DefaultUIButtonTapSound() const override { return _defaultSounds.UIButtonTapSound; }
    const Asset<AudioClip>& DefaultUIButtonCloseSound() const override { return _defaultSounds.UIButtonCloseSound; }
    const Asset<AudioClip>& GainExperienceSound() const override { return _defaultSounds.GainExperienceSound; }

private:
    void AnswerTouch(const Ref<Control>& control, TouchKind kind);

    const Clock& _clock;
    bool _isEnabled = false;
    DefaultSounds _defaultSounds;
    // Of the button that is being clicked. It waits for what the click sets off: of two sounds at once only the first
    // is heard, and a horn or a purchase says more than a tap.
    Asset<AudioClip> _buttonSound;
    std::array<double, 3> _lastPlayTimes{-1, -1, -1}; // of each source, in unscaled seconds
};
}
