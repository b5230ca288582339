#pragma once

#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
class Animator;
class Image;
}

namespace Corvalenta::Legacy
{
// A bar that shows a unit's health, and how much of it has just been lost or gained. Stays above its target, if it has
// one.
class HealthBar : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    void Follow(Node& target);
    // Sets the health from which the first change is animated. Otherwise that animation starts at 0.
    void BeginWith(float health) { _previous = health; }

    void ShowBar();
    void HideBar();
    // Hides the bar, then destroys it.
    void RemoveBar();

    // `PreviewDamage` and `PreviewHeal` show how an attack or healing would change the health.
    void PreviewDamage(float amount, float oldHealth, float maxHealth);
    void PreviewHeal(float amount, float oldHealth, float maxHealth);
    void UpdateBar(float current, float max);

protected:
    Image& GetSlider() const { return *_slider; }
    Animator& GetAnimator() const { return *_animator; }

    Vector3 _offset{0}; // offset from the target

private:
    // Fills both sliders at once.
    void Show(float sliderShare, float damageSliderShare);

    Ref<Image> _slider;
    Ref<Image> _damageSlider; // lies behind `_slider`, and shows what has just been lost or gained
    Ref<Node> _target;
    Ref<Animator> _animator;

    float _previous = 0;
    TweenSlot _change;
};
}
