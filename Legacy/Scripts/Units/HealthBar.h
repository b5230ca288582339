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
// Floats over someone and shows the health, behind it what was just lost or gained.
class HealthBar : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    void Follow(Node& target);
    // The health from which the first change is shown; else that begins at 0.
    void BeginWith(float health) { _previous = health; }

    void ShowBar();
    void HideBar();
    // For good.
    void RemoveBar();

    // What an attack or a cure would do.
    void PreviewDamage(float amount, float oldHealth, float maxHealth);
    void PreviewHeal(float amount, float oldHealth, float maxHealth);
    void UpdateBar(float current, float max);

protected:
    Image& GetSlider() const { return *_slider; }
    Animator& GetAnimator() const { return *_animator; }

    Vector3 _offset{0}; // from the target

private:
    void Show(float health, float damage);

    Ref<Image> _slider;
    Ref<Image> _damageSlider;
    Ref<Node> _target;
    Ref<Animator> _animator;

    float _previous = 0;
    TweenSlot _change;
};
}
