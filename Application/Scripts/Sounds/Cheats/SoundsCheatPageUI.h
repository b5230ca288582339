#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Button;
class Dropdown;
class Slider;
class Text;
class Toggle;
}

namespace Corvalenta::Application
{
class ISoundsController;

// Lets developers try out the default sounds, even while the player has switched sounds off.
class SoundsCheatPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const ISoundsController& soundsController);

private:
    void Play();
    Task<> Repeat();
    // Called when the slider for pitch or volume has moved.
    void Preview();
    void FollowScale();
    void WriteLabels() const;

    Ref<Dropdown> _soundFileDropdown;
    Ref<Text> _pitchLabel;
    Ref<Slider> _pitchSlider;
    Ref<Text> _volumeLabel;
    Ref<Slider> _volumeSlider;
    Ref<Button> _playButton;
    Ref<Toggle> _repeatToggle;
    Ref<Text> _repeatDelayLabel;
    Ref<Slider> _repeatDelaySlider;
    Ref<Dropdown> _musicalScaleDropdown;
    Ref<Text> _musicalScaleOffsetLabel;
    Ref<Slider> _musicalScaleOffsetSlider;

    const ISoundsController* _soundsController = nullptr;
    bool _isRepeating = false;
    double _lastPlayTime = -1;
};
}
