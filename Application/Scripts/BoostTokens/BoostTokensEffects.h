#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Application
{
// Shows some sparks at the place where a token appears.
class BoostTokensAppearEffect final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Play();

private:
    Ref<ParticleEmitter> _particles;
};

// A place on a screen from which tokens fly to the counter. Each one appears with some sparks.
class BoostTokensTweenedIconsUISource final : public Component, public ITweenedIconsSource
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    Vector2 ScreenPosition() const override { return Get<UIElement>()->ScreenCenter(); }
    void OnIconAppear() override { _appearEffect->Play(); }

private:
    Ref<BoostTokensAppearEffect> _appearEffect;
};
}
