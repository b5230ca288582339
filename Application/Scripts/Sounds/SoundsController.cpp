/*
 * Plays the application's short sounds and gives controls their sounds when clicked. `Play` is the
 * gate for them: it checks the player's switch, the clip and the time since the source's last
 * sound. A touched button only stores its sound, which the handler of `Clicked` plays, while other
 * controls sound at once. The default clips come from `Setup`, and until then controls are silent.
 */
#include "Application/Scripts/Sounds/SoundsController.h"

#include "Engine/Audio/Audio.h"
#include "Engine/Content/Assets.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Toggle.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr float MinPitch = 0.1f;
// Two octaves above the base note would be a factor of 4, which is cut to 3.
constexpr float MaxPitch = 3;
constexpr double SecondsBetweenSounds = 0.01;
// In the order of `Source`, whose values serve as indices here and in `_lastPlayTimes`.
constexpr std::array SourceNames{"FX1", "FX2", "FX3"};
}

FIELDS(DefaultSounds, GenericPopSound, GenericPop02Sound, UIShowSound, UIHideSound, UIButtonTapSound,
       UIButtonCloseSound, GainExperienceSound)
REGISTER(DefaultSounds)

void SoundsController::Initialize()
{
    UISystem& ui = UISystem::Current();
    ui.Touched.Subscribe(this, &SoundsController::AnswerTouch);
    // Plays what the last touch of a button has stored, so the touch has to be reported before the
    // click.
    ui.Clicked.Subscribe(this, [this] { Play(_buttonSound, 1, 1, Source::FX1); });
}

Task<> SoundsController::Setup(CancellationToken ct)
{
    // If the load gives no result, the clips stay empty, and playing them is simply silent.
    if (const auto sounds = co_await Assets::Current().Load<DefaultSounds>("Application/DefaultSounds"))
    {
        _defaultSounds = *sounds;
    }
}

void SoundsController::Play(const Asset<AudioClip>& soundClip, float pitch, float volumeScale, Source source)
{
    const double now = _clock.Now(TimeBase::Unscaled);
    const auto index = static_cast<std::size_t>(source);
    if (_isEnabled && soundClip && index < _lastPlayTimes.size() && now - _lastPlayTimes[index] >= SecondsBetweenSounds)
    {
        // Only a sound that is played counts. Of calls at 0, 0.006 and 0.012 seconds after a long
        // pause, the first and third are heard; the one left out does not prolong the wait.
        _lastPlayTimes[index] = now;
        Engine::Current().Get<Audio>().Play(*soundClip, {.Clip = soundClip.Key(),
                                                         .Source = SourceNames[index],
                                                         .Pitch = std::clamp(pitch, MinPitch, MaxPitch),
                                                         .Volume = volumeScale});
    }
}

void SoundsController::AnswerTouch(const Ref<Control>& control, TouchKind kind)
{
    if (kind != TouchKind::Click || !control)
    {
        return;
    }
    const auto* const toggle = dynamic_cast<const Toggle*>(control.Get());
    const bool isTurnedOff = toggle && !toggle->Value();
    // Stays empty for a control whose sound is `None`. A button stores even the empty clip, so
    // that the sound of an earlier button is not heard in its place.
    Asset<AudioClip> sound;
    if (control->Sound() != ControlSound::None)
    {
        // A toggle that is off gets the closing sound even if its own setting is not `Close`.
        sound = isTurnedOff || control->Sound() == ControlSound::Close ? DefaultUIButtonCloseSound()
                                                                       : DefaultUIButtonTapSound();
    }
    if (dynamic_cast<const Button*>(control.Get()))
    {
        // Not played here, because the handler of `Clicked` does that, and one press would
        // otherwise ask for two sounds.
        _buttonSound = sound;
    }
    else
    {
        Play(sound, 1, 1, Source::FX1);
    }
}
}
