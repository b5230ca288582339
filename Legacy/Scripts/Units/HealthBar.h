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
// A bar above a unit that shows its health, and how much of it has just been lost or gained.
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
    void Show(float health, float damage);

    Ref<Image> _slider;
    Ref<Image> _damageSlider;
    Ref<Node> _target;
    Ref<Animator> _animator;

    float _previous = 0;
    TweenSlot _change;
};
}
