#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta
{
class ParticleEmitter;
class Text;
}

// Components that belong on the node of a `TweenedIconsUITarget` and take part in its flights. They work on the copy of
// that node that shows the flight.
namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

// Holds the new total of a counter. It has to be set before the icons fly.
class TweenedIconsUIAmountHolder final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    int Amount() const { return _amount; }
    void HoldAmount(int amount) { _amount = amount; }

private:
    int _amount = 0;
};

// Counts from the old total to the new one. Begins when the first icon lands.
class TweenedIconsCounting : public Component, public ITweenedIconsTargetExtension
{
public:
    using Companions = WithCompanions<TweenedIconsUIAmountHolder, SoundGeneratorBehaviour>;

    void Fields(FieldVisitor& visit) override;

    void Setup(ITweenedIconsSource& source, int amount) override { _flightAmount = amount; }
    Task<> Animate(CancellationToken ct) override;
    void OnParentAnimationFlyImpact() override { _hasFirstImpact = true; }

protected:
    virtual void Show(int amount) {}

private:
    void Tick();

    float _duration = 0.5f;
    std::optional<Asset<AudioClip>> _tickClip; // played while counting, at most ten times per second

    int _flightAmount = 0;
    int _shown = 0;
    double _lastTick = -1;
    bool _hasFirstImpact = false;
    TweenSlot _count;
};

class TweenedIconsUITargetAmountTextExtension final : public TweenedIconsCounting
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Show(int amount) override;

    Ref<Text> _textField;
    bool _useCompactNumberFormat = false;
};

// Plays the sound of the counting, but shows no number.
class TweenedIconsUITargetSoundExtension final : public TweenedIconsCounting
{
public:
    void Fields(FieldVisitor& visit) override;
};

class TweenedIconsUITargetImpactSoundExtension final : public Component, public ITweenedIconsTargetExtension
{
public:
    using Companions = WithCompanions<SoundGeneratorBehaviour>;

    void Fields(FieldVisitor& visit) override;
    void OnParentAnimationFlyImpact() override;

private:
    std::optional<Asset<AudioClip>> _impactClip;
};

// Gives the icon of the counter a push when flying icons land.
class TweenedIconsUITargetIconExtension final : public Component, public ITweenedIconsTargetExtension
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnParentAnimationFlyImpact() override;

private:
    Ref<Node> _icon;
    Ref<ParticleEmitter> _impactParticles;

    TweenSlot _iconTween;
};

// Shows an effect at the place where the icons start. No template uses it at present.
class TweenedIconsUITargetAppearEffectExtension final : public Component, public ITweenedIconsTargetExtension
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(ITweenedIconsSource& source, int amount) override;

private:
    Template<UIElement> _appearEffectPrefab;
};
}
