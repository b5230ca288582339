/*
 * Fits a payment pad to its section and plays the feedback while the player pays. `Setup` must run
 * first, because it supplies the price and the shared particles that the other methods use. Each
 * payment then goes through `AnimateSpend`, which starts particles and sound at once and lets the
 * shown price follow a little later.
 */
#include "Games/Home/Scripts/Grid/GridSectionDepositPoint.h"

#include "Application/Scripts/Sounds/SoundPitchHelper.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"

#include <algorithm>
#include <string>
#include <utility>

namespace Corvalenta::Home
{
namespace
{
// The template fits a section of 8 x 8 cells.
constexpr float ScalePerCell = 0.125f;
// The sounds of payments in a row climb a musical scale.
constexpr int TicksPerStep = 2;
constexpr int HighestStep = 14; // two octaves
}

COMPONENT(GridSectionDepositPoint, Component, _depositPoint, _segmentIndicator, _textOffset, _animator, _resourceText,
          _progress, _colliders, _depositingPlayerColliderTrigger, _scaleContainer, _spendSound)

void GridSectionDepositPoint::Setup(const GridSectionConfig& config, int spentAmount, ResourceParticles particles)
{
    _particles = std::move(particles);
    const GridSize size = config.Area().Size;
    // A section of 12 x 8 cells gives (1.5, 1, 1); the height is never scaled.
    const Vector3 scale{static_cast<float>(size.X) * ScalePerCell, 1, static_cast<float>(size.Z) * ScalePerCell};
    _segmentIndicator->SetLocalScale(scale);
    for (const Ref<BoxCollider>& collider : _colliders)
    {
        // Multiplies the collider's present size, so `Setup` may run only once per pad.
        collider->SetShape({collider->Shape().Center, collider->Shape().Size * scale});
    }

    // The player must be able to read the sign, even if the section is turned.
    for (Node* part : {&_depositingPlayerColliderTrigger->GetNode(), &*_scaleContainer})
    {
        part->SetRotation(Quaternion{1, 0, 0, 0}); // not turned
    }

    _cost = config.UnlockWithSoftCurrencyCost();
    // Must be set before `ShowCost`, which would otherwise compare the price with the initial 0
    // and ignore it. Overpayment is cut off: a cost of 100 with 120 spent shows 0.
    _lastDisplayedRemainingCost = std::max(_cost - spentAmount, 0);
    ShowCost(_lastDisplayedRemainingCost);
}

void GridSectionDepositPoint::AnimateSpend(int particleCount, int remainingCostAfterSpend)
{
    // Set anew for each payment, since another pad may have used the shared effect in between.
    _particles.Attractor->SetPosition(_depositPoint->Position());
    _particles.Emitter->Emit(particleCount);
    ShowCostOnArrival(remainingCostAfterSpend).Forget();

    AudioSource& audio = *Get<AudioSource>();
    // Integer division keeps two payments on each step: counts 0 and 1 give step 0, counts 2 and 3
    // give step 1. From count 28 on the pitch stays at step 14.
    audio.Pitch = Application::SoundPitchHelper::GetMusicalScalePitch(
        Application::SoundPitchHelper::Scale::Major, std::min(_tickCount++ / TicksPerStep, HighestStep));
    audio.PlayOnce(_spendSound);
}

Task<> GridSectionDepositPoint::ShowCostOnArrival(int cost)
{
    co_await Delay(0.3);
    ShowCost(cost);
}

// Ignores a cost above the displayed one, because the price on a pad only falls.
void GridSectionDepositPoint::ShowCost(int cost)
{
    if (cost <= _lastDisplayedRemainingCost)
    {
        _lastDisplayedRemainingCost = cost;
        _resourceText->SetText(_cost > 0 ? std::to_string(cost) : "Free");
        // With 25 of 100 left, the bar is filled to 0.75. A section without a price shows a full
        // bar, which also avoids dividing by zero.
        _progress->SetFill(_cost > 0 ? 1 - static_cast<float>(cost) / static_cast<float>(_cost) : 1);
    }
}

void GridSectionDepositPoint::AnimateTo(Look look)
{
    // Spending keeps the animator flags and the count, so the pitch goes on climbing. Any other
    // look starts the scale again.
    if (look != Look::Spending)
    {
        _animator->SetFlag("Ready", look == Look::ReadyToSpend);
        _animator->SetFlag("Insufficient", look == Look::Insufficient);
        _tickCount = 0;
    }
    // ReadyToSpend leaves the text at its present height; Default and Insufficient bring it back
    // to 0.
    if (look != Look::ReadyToSpend)
    {
        KillTweens(*_textOffset);
        LocalMoveZTo(*_textOffset, look == Look::Spending ? 1 : 0, 0.3);
    }
}

void GridSectionDepositPoint::ScaleToZeroAndDestroy()
{
    // The pad still exists during the 0.7 seconds of shrinking, so its owner must let go of it
    // when calling this.
    ScaleTo(*_scaleContainer, 0, 0.7).OnDone([this] { Destroy(GetNode()); });
}
}
