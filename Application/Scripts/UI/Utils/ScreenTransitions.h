#pragma once

#include "Application/Scripts/UI/IShowableUIComponent.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIGroup.h"

// Components that animate a part of a screen while the screen opens and closes. All durations are in seconds. No
// template uses them at present.
namespace Corvalenta::Application
{
class ScreenTransition : public Component, public IShowableUIComponent, public IHideableUIComponent
{
};

class ScaleInOutTweenedUIComponent final : public ScreenTransition
{
public:
    void Fields(FieldVisitor& visit) override;

    Task<> Show(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;

private:
    float _inScale = 1;
    float _inDuration = 0.3f;
    float _inDelay = 0;
    Ease _inEase = Ease::Linear;
    float _outScale = 0; // also the scale from which the part grows when the screen opens
    float _outDuration = 0.15f;
    float _outDelay = 0;
    Ease _outEase = Ease::Linear;
};

// Slides in from one offset and out to another. Both are measured from the part's own place.
class SlideInOutTweenedUIComponent final : public ScreenTransition
{
public:
    void Fields(FieldVisitor& visit) override;

    Task<> Show(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;

private:
    Vector2 _inFromOffset{0};
    float _inDuration = 0.3f;
    float _inDelay = 0;
    Ease _inEase = Ease::Linear;
    Vector2 _outToOffset{0};
    float _outDuration = 0.15f;
    float _outDelay = 0;
    Ease _outEase = Ease::Linear;
};

// The part of a screen that darkens the screens below it.
class TweenedUIBackground final : public ScreenTransition
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Task<> Show(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;

private:
    Ref<UIGroup> _canvasGroup;
    float _fadeDuration = 0.5f;
};

// A panel that comes up from below, a little too far at first, and falls out of sight.
class TweenedUIContent final : public ScreenTransition
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Task<> Show(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;

private:
    Ref<UIGroup> _canvasGroup;
    Ref<UIElement> _rectTransform;
    float _fadeDuration = 0.3f; // only for hiding; the fade that shows the panel has a fixed duration
    float _moveDuration = 0.25f;
    // The screen waits only for the custom duration, even if the panel is still moving.
    bool _useCustomDurationForShow = false;
    float _customDurationForShow = 0.5f;
    bool _useCustomDurationForHide = false;
    float _customDurationForHide = 0.5f;

    TweenSlot _currentTween;
};
}
