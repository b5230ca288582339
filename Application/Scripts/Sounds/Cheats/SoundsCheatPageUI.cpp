/*
 * Plays a default sound with the pitch and volume that the sliders show, once, repeatedly, or as a
 * preview when one of these sliders moves. The button, the repetition and the preview all go
 * through `Play`, which limits the rate and reads the controls at that moment. The controls for
 * the musical scale work by setting the pitch slider. `Setup` has to come first, since it stores
 * the controller and connects the controls.
 */
#include "Application/Scripts/Sounds/Cheats/SoundsCheatPageUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/Sounds/SoundPitchHelper.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/Toggle.h"

#include <cmath>

namespace Corvalenta::Application
{
namespace
{
// Keeps a dragged slider from starting a sound at each small change. It limits the repetition too.
constexpr double SecondsBetweenSounds = 0.1;
// With the slider at 0, the repetition still waits this long between turns.
constexpr float ShortestRepeatDelay = 0.01f;

// The default sounds, in the order of the page's dropdown.
constexpr const Asset<AudioClip>& (ISoundsController::* DefaultSounds[])() const = {
    &ISoundsController::DefaultPop,
    &ISoundsController::DefaultPop02,
    &ISoundsController::DefaultUIShowSound,
    &ISoundsController::DefaultUIHideSound,
    &ISoundsController::DefaultUIButtonTapSound,
    &ISoundsController::DefaultUIButtonCloseSound,
    &ISoundsController::GainExperienceSound,
};
}

COMPONENT(SoundsCheatPageUI, CheatsPageUI, _soundFileDropdown, _pitchLabel, _pitchSlider, _volumeLabel, _volumeSlider,
          _playButton, _repeatToggle, _repeatDelayLabel, _repeatDelaySlider, _musicalScaleDropdown,
          _musicalScaleOffsetLabel, _musicalScaleOffsetSlider)

void SoundsCheatPageUI::Setup(const ISoundsController& soundsController)
{
    // Only the address is kept, so the controller has to live as long as the page is used.
    _soundsController = &soundsController;
    _pitchSlider->Changed.Subscribe(this, &SoundsCheatPageUI::Preview);
    _volumeSlider->Changed.Subscribe(this, &SoundsCheatPageUI::Preview);
    _repeatDelaySlider->Changed.Subscribe(this, &SoundsCheatPageUI::WriteLabels);
    _musicalScaleDropdown->Changed.Subscribe(this, &SoundsCheatPageUI::FollowScale);
    _musicalScaleOffsetSlider->Changed.Subscribe(this, &SoundsCheatPageUI::FollowScale);
    _playButton->Clicked.Subscribe(this, &SoundsCheatPageUI::Play);
    // This also runs when the toggle is switched off. The new call then achieves nothing, and a
    // running loop ends by itself after its current wait.
    _repeatToggle->Changed.Subscribe(this, [this] { Repeat().Forget(); });
    // No slider has changed yet, so the labels have to be written once here.
    WriteLabels();
}

void SoundsCheatPageUI::Play()
{
    const double now = GetClock().Now(TimeBase::Unscaled);
    // The last time starts at -1, so the first sound passes even at time 0: 0 - (-1) is 1, which
    // is more than 0.1.
    if (now - _lastPlayTime >= SecondsBetweenSounds)
    {
        _lastPlayTime = now;
        // The dropdown's value is the index in the table, so the page may offer no more than these
        // seven entries. Before the controller has loaded its sounds the clip is empty, and
        // nothing is played.
        if (const Asset<AudioClip>& clip = (_soundsController->*DefaultSounds[_soundFileDropdown->Value()])())
        {
            // An `AudioSource` is silent while the player has switched sounds off.
            Engine::Current().Get<Audio>().Play(*clip, {.Clip = clip.Key(),
                                                        .Source = GetNode().Path(),
                                                        .Pitch = _pitchSlider->Value(),
                                                        .Volume = _volumeSlider->Value()});
        }
    }
}

Task<> SoundsCheatPageUI::Repeat()
{
    // If the toggle goes off and on again within one wait, the old loop is still alive and simply
    // continues. Without the flag, a second loop would run beside it.
    if (!std::exchange(_isRepeating, true))
    {
        while (_repeatToggle->Value())
        {
            // A delay of 0.05 calls this twice as often as `Play` allows, so roughly every second
            // turn is silent.
            Play();
            // The slider is read anew for each wait, so a new delay counts from the next turn.
            co_await Delay(std::max(ShortestRepeatDelay, _repeatDelaySlider->Value()));
        }
        _isRepeating = false;
    }
}

void SoundsCheatPageUI::Preview()
{
    WriteLabels();
    // The next turn of the repetition uses the new values anyway, and an extra sound would upset
    // its rhythm.
    if (!_isRepeating)
    {
        Play();
    }
}

void SoundsCheatPageUI::FollowScale()
{
    using SoundPitchHelper::Scale;
    // Entry 0 is major, and any other entry counts as minor.
    const Scale scale = _musicalScaleDropdown->Value() == 0 ? Scale::Major : Scale::Minor;
    // The cast drops the fraction, so 2.9 counts as 2. In major, an offset of 2 is 4 half tones, a
    // pitch of about 1.26.
    _pitchSlider->Set(
        SoundPitchHelper::GetMusicalScalePitch(scale, static_cast<int>(_musicalScaleOffsetSlider->Value())));
    WriteLabels();
}

void SoundsCheatPageUI::WriteLabels() const
{
    _pitchLabel->Set(fmt::format("Pitch: {:.2f}", _pitchSlider->Value()));
    // Rounded up, so that a very low volume does not read as silence: 0.001 shows as 1%.
    _volumeLabel->Set(fmt::format("Volume: {:.0f}%", std::ceil(_volumeSlider->Value() * 100)));
    // The width of six includes leading zeros, so 0.25 shows as "00.250" and the label keeps its
    // length.
    _repeatDelayLabel->Set(fmt::format("Repeat delay: {:06.3f}", _repeatDelaySlider->Value()));
    _musicalScaleOffsetLabel->Set(fmt::format("Offset: {:.0f}", _musicalScaleOffsetSlider->Value()));
}
}
