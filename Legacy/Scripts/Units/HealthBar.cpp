/*
 * Shows health with two overlaid fills, where the strip of the rear one that sticks out is the
 * change. Previews set both fills and leave them, while `UpdateBar` sets them and then animates
 * one until they meet.
 */
#include "Legacy/Scripts/Units/HealthBar.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"

namespace Corvalenta::Legacy
{
COMPONENT(HealthBar, UIComponent, _slider, _damageSlider, Optional(_target), _offset, _animator)

namespace
{
constexpr double SecondsOfChange = 1;
constexpr double SecondsToHide = 1;

// If the maximum is 0, the bar is empty.
float ShareOf(float health, float max)
{
    return max > 0 ? health / max : 0;
}
}

void HealthBar::OnStart()
{
    ShowBar();
    if (_target)
    {
        Follow(*_target);
    }
}

void HealthBar::Follow(Node& target)
{
    _target = target;
    GetNode().GetOrAdd<WorldAnchor>().Follow(target, _offset);
}

void HealthBar::ShowBar()
{
    _animator->SetFlag("Open", true);
}

void HealthBar::HideBar()
{
    _animator->SetFlag("Open", false);
}

void HealthBar::RemoveBar()
{
    HideBar();
    // A single run after the delay, which gives the bar time to close.
    Repeat(*this, SecondsToHide, 1, [this] { Destroy(GetNode()); });
}

void HealthBar::PreviewDamage(float amount, float oldHealth, float maxHealth)
{
    // With 80 of 100 health and 30 damage, the front shows 0.5 and the rear 0.8.
    Show(ShareOf(oldHealth - amount, maxHealth), ShareOf(oldHealth, maxHealth));
    _animator->SetFlag("Damage Preview", true);
}

void HealthBar::PreviewHeal(float amount, float oldHealth, float maxHealth)
{
    Show(ShareOf(oldHealth, maxHealth), ShareOf(oldHealth + amount, maxHealth));
    _animator->SetFlag("Heal Preview", true);
}

void HealthBar::UpdateBar(float current, float max)
{
    _animator->SetFlag("Damage Preview", false);
    _animator->SetFlag("Heal Preview", false);

    // Both shares use the new maximum, so they can be compared.
    const float from = ShareOf(_previous, max);
    const float to = ShareOf(current, max);
    const bool isLoss = current <= _previous;
    _previous = current;
    // A loss from 80 to 50 drops the front at once and lets the rear shrink after it. A gain from
    // 50 to 80 fills the rear at once and lets the front grow.
    Show(isLoss ? to : from, isLoss ? from : to);
    _change = FillTo(isLoss ? *_damageSlider : *_slider, to, SecondsOfChange).Eased(Ease::Linear);
}

void HealthBar::Show(float sliderShare, float damageSliderShare)
{
    // A running animation would overwrite the new fills.
    _change.Kill();
    _slider->SetFill(sliderShare);
    _damageSlider->SetFill(damageSliderShare);
}
}
