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
// Acts when it is pressed, and again and again while it is held. It stands before the `Button` of its node, so that it
// hears the fingers, and passes them on for the looks.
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

    float _seconds = 0.2f;
    Routine _repeating;
};

// A sound of a part of the screen, which a stream of calls does not turn into noise.
class WidgetSound final : public Component
{
public:
    using Companions = WithCompanions<Application::SoundGeneratorBehaviour>;

    void Fields(FieldVisitor& visit) override;
    void Play();

private:
    Asset<AudioClip> _clip;
    float _pause = 0; // seconds after each sound in which it is silent
    double _silentUntil = 0;
};

// A message that comes with a sound, stays for a while and fades. Its node is inactive in between.
class Notice final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    // Begins anew if it is there.
    void Show();

private:
    float _seconds = 2;
    TweenSlot _leaving;
};

// Slides the plate of a speech bubble along its tail, as far as it must to stay on the screen.
class BubblePlate final : public Component
{
public:
    void OnLateUpdate() override;
};
}
