#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Games/ZiruvAridi/Scripts/UI/BoostUIHandle.h"
#include "Shared/Scripts/Matches/PricedBoostButton.h"

#include <vector>

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::ZiruvAridi
{
class ZiruvAridiBoostUIRoot;

// The button for a boost. Cannot be pressed for `_boostDuration` seconds after each use.
class ZiruvAridiBoostButton final : public Shared::PricedBoostButton
{
public:
    void Fields(FieldVisitor& visit) override;

    BoostType GetBoostType() const { return _boostType; }
    void Set(bool showTutorial, ZiruvAridiBoostUIRoot& uiRoot);
    // Must be called after the boost was used. Returns when the button can be pressed again.
    Task<> BoostUsed(CancellationToken ct);

private:
    void OnPressed() override;

    BoostType _boostType = BoostType::SpeedBoost;
    float _boostDuration = 0; // seconds until the button can be pressed again

    Ref<ZiruvAridiBoostUIRoot> _uiRoot;
};

// The screen with the boost buttons and the speed lines.
class ZiruvAridiBoostUIRoot final : public Application::UIRoot<ZiruvAridiBoostUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

    // Does nothing while another payment is in progress.
    void OnBoostButtonClick(BoostType boostType);

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Task<> UseBoost(BoostType boostType);
    void ShowSpeed(float speed);

    Ref<ParticleEmitter> _speedParticleSystem;
    // Speed at which the lines appear, and speed at which they are densest.
    float _minSpeedEffect = 0;
    float _maxSpeedEffect = 0;
    std::vector<Ref<ZiruvAridiBoostButton>> _boostButtons;
    Ref<Node> _adLoadingIcon;

    float _defaultEmissionRate = 0;
    bool _isPaying = false;
};
}
