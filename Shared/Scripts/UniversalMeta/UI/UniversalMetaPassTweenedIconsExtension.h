#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsExtensions.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Animator;
class ParticleEmitter;
class Slider;
class Text;
}

namespace Corvalenta::Shared
{
// While icons fly to a pass counter, a copy of its bar is shown on top. This component fills the copy as they land.
class UniversalMetaPassTweenedIconsExtension final : public Component, public Application::ITweenedIconsTargetExtension
{
public:
    using Companions = WithCompanions<Application::TweenedIconsUIAmountHolder>;

    void Fields(FieldVisitor& visit) override;

    void Setup(Application::ITweenedIconsSource& source, int amount) override;
    Task<> Animate(CancellationToken ct) override;
    void OnParentAnimationFlyImpact() override;

private:
    void ShowAmount(int amount);
    void WriteAmount();

    Ref<Text> _textField;
    Ref<Slider> _slider;
    Template<Node> _taskSliderFillParticleEffect;
    Ref<Node> _taskSliderFillParticleContainer;
    Ref<ParticleEmitter> _receiveParticleSystem;
    Ref<Animator> _animator;

    bool _hasFirstImpact = false;
    int _fromAmount = 0;
    int _toAmount = 0;
};
}
