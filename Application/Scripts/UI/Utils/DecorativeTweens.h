#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIGroup.h"

// Components that animate elements by themselves. All durations are in seconds. Animations that no code waits for are
// cheaper as an effect of `Engine/UI/Effects.h`: of these components, templates use only `PeriodicalPunchScaleUITween`
// and `RotateOnClickUITween`.
namespace Corvalenta::Application
{
// Shrinks the button on the same node while a finger is on it, and lets it bounce back.
class ButtonAnimation final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    void ScaleBy(float factor, float seconds, Ease ease);

    float _pressEndValue = 0.97f;
    float _pressDuration = 0.05f;
    float _releaseEndValue = 1;
    float _releaseDuration = 0.2f;
    bool _playAppearAnimation = false;

    float _originalScale = 1;
    TweenSlot _tween;
};

// Lets an element fade in and grow once, when it starts.
class FadeInCanvasGroupUITween final : public Component
{
public:
    using Companions = WithCompanions<UIGroup>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    // Jumps to the end of the animation, even if it has not begun yet.
    void CompleteTween();

private:
    float _delay = 0;
    float _fadeInDuration = 1;
    float _startScale = 1;
    float _scaleInDuration = 0;

    TweenSlot _tween;
    bool _tweenCompleted = false;
};

class ScaleFromZeroUITween final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Ref<UIGroup> _canvasGroup;
    Ref<Node> _transform;
    bool _fadeInFromZeroOpacity = false;
    float _delay = 0;
    float _scaleInDuration = 1;
};

// Draws attention to an element by a short push at regular intervals. `PunchScale` explains the strength, vibrato and
// elasticity.
class PeriodicalPunchScaleUITween final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    float _duration = 0.5f;
    int _vibrato = 1;
    float _elasticity = 0.5f;
    float _interval = 2;
    float _strength = 0.1f;
    bool _isContinuous = false; // pushes again at once, without the interval
    TimeBase _time = TimeBase::Scaled;
};

// Like `PeriodicalPunchScaleUITween`, but all elements with the same interval are pushed at the same time.
class SynchronizedPunchScaleUITween final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    float _duration = 0.5f;
    float _interval = 2;
    float _strength = 0.1f;
    int _vibrato = 1;
    float _elasticity = 0.5f;
};

// Lets an element grow and shrink without end.
class YoyoScaleUITween final : public Component
{
public:
    void OnStart() override;
};

class RotateOnClickUITween final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Rotate();

private:
    Ref<Node> _objectToRotate;
    float _degrees = 45;
    float _duration = 0.5f;

    TweenSlot _swing;
};
}
