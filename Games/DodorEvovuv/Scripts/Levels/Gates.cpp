/*
 * Runs the gates: each finds its text, shows what it does there, and reports its first use through
 * an event. `GateHit` is the entry point; it raises the event to which `GateFlash` on the same
 * node has subscribed in `OnCreated`, and the flash then plays. The label is not refreshed by
 * itself, so a gate whose value changes must call `UpdateLabel` afterwards.
 */
#include "Games/DodorEvovuv/Scripts/Levels/Gates.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"

#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
DERIVED_FIELDS(GateBase, Component, label, Optional(_labelText))

void GateBase::OnCreated()
{
    if (!_labelText)
    {
        _labelText = GetNode().GetBelow<WorldText>(Search::All);
    }
    UpdateLabel();
}

// The flag is set before the event is raised, so a subscriber that calls this again gets false and
// does not start a second round.
bool GateBase::GateHit()
{
    if (std::exchange(_gateHit, true))
    {
        return false;
    }
    _onGateActivated.Raise();
    return true;
}

void GateBase::UpdateLabel()
{
    // The text is kept in `label` even if the gate has no `WorldText` to show it.
    label = GetLabel();
    if (_labelText)
    {
        _labelText->SetText(label);
    }
}

void GateBase::DefaultHitEffect()
{
    for (Renderer* renderer : GetNode().GetAllBelow<Renderer>(Search::Active))
    {
        renderer->ReplaceMaterial(Material{.Tint = {0, 0, 1, 1}});
    }
}

COMPONENT(FireRateGate, GateBase, _mode, _fireRateIncrease, _valueRangeCurve)

void FireRateGate::OnEnabled()
{
    // Replaces the value that was set in the fields. The curve turns the random number into a
    // value, which is then rounded to tenths: 1.26 becomes 12.6, then 13, then 1.3.
    _fireRateIncrease = RoundHalfEven(_valueRangeCurve(GetRandom().Unit()) * 10) / 10;
    UpdateLabel();
}

float FireRateGate::Apply(float fireRate) const
{
    return _mode == Mode::Multiply ? fireRate * _fireRateIncrease : fireRate + _fireRateIncrease;
}

std::string FireRateGate::GetLabel() const
{
    // A factor below 1 is shown as a division by its rounded reciprocal, so 0.5 reads "/ 2" and
    // not "x 0.5".
    switch (_mode)
    {
    case Mode::Multiply:
        return _fireRateIncrease < 1 ? fmt::format("Fire Rate / {0}", RoundToInt(1 / _fireRateIncrease))
                                     : fmt::format("Fire Rate x {0}", _fireRateIncrease);
    case Mode::Add:
        return fmt::format("Fire Rate +{0}", _fireRateIncrease);
    }
    return fmt::format("Fire Rate {0}", _fireRateIncrease);
}

REGISTER(LevelUpGate)

COMPONENT(GateFlash, Component, _curtain, _sign, _sparks, _seconds, _signFlight, _signSeconds)

void GateFlash::OnCreated()
{
    if (const auto* const gate = Get<GateBase>())
    {
        gate->OnGateActivated().Subscribe(this, &GateFlash::Flash);
    }
}

void GateFlash::Flash()
{
    _sparks->Play();
    // The sign flies along with the squad for a moment, because the player may not have read it yet.
    Sequence reading(*_sign);
    // The target is fixed when the flash starts. With the default times, the sign flies for 0.9
    // seconds and then shrinks for 0.4, while the curtain below has already faded in the first
    // 0.4.
    reading.Append(MoveTo(*_sign, _sign->Position() + _signFlight, _signSeconds).Eased(Ease::Linear));
    reading.Append(ScaleTo(*_sign, 0, _seconds).Eased(Ease::InBack));
    // Starts from opaque white, whatever tint the curtain has, and ends at the curtain's own
    // colour with alpha 0.
    TweenValue<Color>(
        *_curtain, [this] { return _curtain->GetTint(); }, [this](Color tint) { _curtain->SetTint(tint); },
        _curtain->GetTint().WithAlpha(0), _seconds)
        .From(Color::White);
}
}
