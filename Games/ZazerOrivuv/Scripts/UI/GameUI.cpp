/*
 * Drives two screens during play from the properties in their handles. `Init` sets up what is
 * shown and, for the gauges, subscribes the `Show...` methods, so that each new boost value leads
 * straight to a tween or a switched node. `Idle` decides how long a screen stays: it waits for one
 * condition on the handle and then returns.
 */
#include "Games/ZazerOrivuv/Scripts/UI/GameUI.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta::ZazerOrivuv
{
namespace
{
// How long the bars take to follow their amounts. Those change in every frame, so the tweens must overlap: a tween that
// is replaced in every frame never moves.
constexpr double FillSeconds = 0.1;
}

COMPONENT(StartUIRoot, UIRoot, _instructions)

void StartUIRoot::Init()
{
    _instructions->SetActive(Handle().HasInstructions);
}

Task<> StartUIRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return !Handle().ShouldShow; });
}

COMPONENT(GameUIRoot, UIRoot, _boostActivationFillImage, _boostTimerFillImage, _boostWarningIndicator, _boostGradient,
          _vignette, _animator, _soundGenerator, _rageModeClip)

void GameUIRoot::Init()
{
    _boostActivationFillImage->GetNode().ActiveWhile(Handle().IsBoostActivationTimerVisible);
    Handle().IsBoostActive.Subscribe(this, &GameUIRoot::ShowBoost);
    Handle().BoostActivationTimerAmount.Subscribe(this, &GameUIRoot::ShowCharge);
    Handle().BoostTimerAmount.Subscribe(this, &GameUIRoot::ShowBoostTime);
}

Task<> GameUIRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return Handle().IsGameFinished.Get(); });
}

void GameUIRoot::ShowBoost(bool isActive)
{
    if (isActive)
    {
        _soundGenerator->Play(_rageModeClip);
        _animator->SetTrigger("Activate");
        // The two fades run one after the other, so the vignette flashes for 0.35 seconds in all.
        Sequence(*this).Append(FadeTo(*_vignette, 1, 0.1)).Append(FadeTo(*_vignette, 0, 0.25));
    }
    _boostTimerFillImage->GetNode().SetActive(isActive);
}

void GameUIRoot::ShowCharge(float amount)
{
    FillTo(*_boostActivationFillImage, amount, FillSeconds);
}

void GameUIRoot::ShowBoostTime(float amount)
{
    FillTo(*_boostTimerFillImage, amount, FillSeconds);
    // Takes the fill that the image has now, not `amount`, because the tween has yet to get there.
    // This keeps the color in step with the visible length of the bar.
    _boostTimerFillImage->SetColor(ColorAt(_boostGradient, _boostTimerFillImage->GetFill()));
    // At exactly 0.5 the warning is still hidden.
    _boostWarningIndicator->SetActive(amount < 0.5f);
}
}
