#pragma once

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::TownMerge
{
// A button that acts when it is pressed, and again and again while it is held. It must stand before the `Button` on its
// node: it then receives the fingers first, and passes them on so that the button shows the press.
class TownMergeButton final : public Component, public IPressHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    Button& GetButton() const;
    void OnPress(const PointerEvent& event) override;
    void OnLeave(const PointerEvent& event) override;
    void OnReturn(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;

    Event<> RepeatingAction;

private:
    Task<> RepeatWhileHeld(CancellationToken ct);

    float _seconds = 0.2f; // from one action to the next
    Routine _repeating;
};

// A sound of a widget. Calls that come too soon after the last sound are ignored, so that a stream of coins doesn't
// turn into noise. A stream that goes on and on sounds softly after its first sound.
class WidgetSound final : public Component
{
public:
    using Companions = WithCompanions<Application::SoundGeneratorBehaviour>;

    void Fields(FieldVisitor& visit) override;
    void Play();

private:
    Asset<AudioClip> _clip;
    float _pause = 0;       // seconds after each sound in which calls are ignored
    float _softSeconds = 0; // after each sound, in which the next one is soft
    double _silentUntil = 0;
    double _softUntil = 0;
};

// A message that appears with a sound, stays for a while and fades. Between two messages its node is inactive.
class Notice final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    // Shows the message. If it is visible already, it starts again with its full time.
    void Show();

private:
    float _seconds = 2; // until the message fades
    TweenSlot _leaving;
};

// Slides the plate of a speech bubble sideways over its tail, so that it stays on the screen.
class BubblePlate final : public Component
{
public:
    void OnLateUpdate() override;
};
}
