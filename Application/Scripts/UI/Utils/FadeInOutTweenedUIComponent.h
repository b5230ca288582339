#pragma once

#include "Application/Scripts/UI/IShowableUIComponent.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/UI/UIGroup.h"

namespace Corvalenta::Application
{
// Fades its element, with all that is below it, in and out with the screen.
class FadeInOutTweenedUIComponent final : public Component, public IShowableUIComponent, public IHideableUIComponent
{
public:
    using Companions = WithCompanions<UIGroup>;

    void Fields(FieldVisitor& visit) override;

    Task<> Show(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;

private:
    float _inDuration = 0.3f;
    Ease _inEase = Ease::Linear;
    float _inDelay = 0;
    float _outDuration = 0.15f;
    Ease _outEase = Ease::Linear;
    float _outDelay = 0;
};
}
