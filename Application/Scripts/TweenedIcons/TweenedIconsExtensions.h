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

// What stands beside a `TweenedIconsUITarget` to make the landing felt. It all works on the copy that is shown.
namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

// The new total of what is counted, put here before the icons fly.
class TweenedIconsUIAmountHolder final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    int Amount() const { return _amount; }
    void HoldAmount(int amount) { _amount = amount; }

private:
    int _amount = 0;
};

// Runs through the numbers from the old total to the new one, from the first landing on.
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
    std::optional<Asset<AudioClip>> _tickClip; // at most ten times per second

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

// Only the ticking.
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

// Gives the icon of what is counted a push.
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

// Shows something where the icons come from.
class TweenedIconsUITargetAppearEffectExtension final : public Component, public ITweenedIconsTargetExtension
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(ITweenedIconsSource& source, int amount) override;

private:
    Template<UIElement> _appearEffectPrefab;
};
}
