/*
 * Connects the boost screen to the values and callbacks of its handle. After `Init` has
 * subscribed, changes of these values update the buttons, the loading icon and the speed lines. A
 * press goes from the button to the root, which awaits the callback and drains the button only if
 * the boost was used. All buttons share `_isPaying`, so their payments cannot overlap.
 */
#include "Games/ZiruvAridi/Scripts/UI/BoostUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Waits.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
COMPONENT(ZiruvAridiBoostButton, PricedBoostButton, _boostType, _boostDuration)

void ZiruvAridiBoostButton::Set(bool showTutorial, ZiruvAridiBoostUIRoot& uiRoot)
{
    Reset(showTutorial);
    // `OnPressed` uses this unchecked, so `Set` must run before the button can be pressed.
    _uiRoot = uiRoot;
}

Task<> ZiruvAridiBoostButton::BoostUsed(CancellationToken ct)
{
    const double fullSeconds = _boostDuration;
    return Drain(fullSeconds, fullSeconds, TimeBase::Scaled, std::move(ct));
}

void ZiruvAridiBoostButton::OnPressed()
{
    _uiRoot->OnBoostButtonClick(_boostType);
}

COMPONENT(ZiruvAridiBoostUIRoot, UIRoot, _speedParticleSystem, _minSpeedEffect, _maxSpeedEffect, _boostButtons,
          _adLoadingIcon)

void ZiruvAridiBoostUIRoot::Init()
{
    // Must be read before `ShowSpeed` is subscribed, because that overwrites the emitter's rate.
    _defaultEmissionRate = _speedParticleSystem->Rate();
    Handle().HasRewardedVideos.Subscribe(this, [this](bool hasVideos) { _adLoadingIcon->SetActive(!hasVideos); });
    Handle().PlayerSpeed.Subscribe(this, &ZiruvAridiBoostUIRoot::ShowSpeed);
    for (const Ref<ZiruvAridiBoostButton>& button : _boostButtons)
    {
        button->Set(Handle().ShowUseTutorial, *this);
        // Without tokens, `_adLoadingIcon` alone tells whether an advertisement is ready.
        Handle().RewardedAdLoaded.Subscribe(this,
                                            [this, button](bool isLoaded)
                                            {
                                                if (Handle().TokensCount.Get() > 0)
                                                {
                                                    button->SetAdWatchable(isLoaded);
                                                }
                                            });
        // The lambdas copy the `Ref`, since the loop variable no longer exists when they are
        // called later.
        Handle().TokensCount.Subscribe(this, [button](int count) { button->SetCostType(count > 0); });
    }
}

Task<> ZiruvAridiBoostUIRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return !Handle().IsLevelActive.Get(); });
}

void ZiruvAridiBoostUIRoot::ShowSpeed(float speed)
{
    _speedParticleSystem->GetNode().SetActive(speed > _minSpeedEffect);
    // With limits of 20 and 60, a speed of 30 gives a quarter of the normal rate, and 60 gives all
    // of it.
    _speedParticleSystem->SetRate(_defaultEmissionRate * InverseLerp(_minSpeedEffect, _maxSpeedEffect, speed));
}

void ZiruvAridiBoostUIRoot::OnBoostButtonClick(BoostType boostType)
{
    // Presses during a payment are dropped, not queued.
    if (!_isPaying)
    {
        UseBoost(boostType).Forget();
    }
}

Task<> ZiruvAridiBoostUIRoot::UseBoost(BoostType boostType)
{
    _isPaying = true;
    const bool isUsed = co_await Handle().Callbacks.UseBoost(boostType);
    // Cleared before the button drains, so another boost can be bought while this one is still
    // running.
    _isPaying = false;
    const auto button =
        std::ranges::find(_boostButtons, boostType, [](const auto& each) { return each->GetBoostType(); });
    // If no button has this type, the boost still counts as used, but there is nothing to drain.
    if (isUsed && button != _boostButtons.end())
    {
        (*button)->BoostUsed(DestructionToken()).Forget();
    }
}
}
