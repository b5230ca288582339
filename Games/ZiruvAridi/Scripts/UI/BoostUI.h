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

// It cools down after each use.
class ZiruvAridiBoostButton final : public Shared::PricedBoostButton
{
public:
    void Fields(FieldVisitor& visit) override;

    BoostType GetBoostType() const { return _boostType; }
    void Set(bool showTutorial, ZiruvAridiBoostUIRoot& uiRoot);
    // Cools down.
    Task<> BoostUsed(CancellationToken ct);

private:
    void OnPressed() override;

    BoostType _boostType = BoostType::SpeedBoost;
    float _boostDuration = 0; // seconds of cool-down

    Ref<ZiruvAridiBoostUIRoot> _uiRoot;
};

// The boost's buttons, and the speed lines.
class ZiruvAridiBoostUIRoot final : public Application::UIRoot<ZiruvAridiBoostUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

    // Ignored while another payment is under way.
    void OnBoostButtonClick(BoostType boostType);

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Task<> UseBoost(BoostType boostType);
    void ShowSpeed(float speed);

    Ref<ParticleEmitter> _speedParticleSystem;
    // The speeds at which the lines begin, and at which they are densest.
    float _minSpeedEffect = 0;
    float _maxSpeedEffect = 0;
    std::vector<Ref<ZiruvAridiBoostButton>> _boostButtons;
    Ref<Node> _adLoadingIcon;

    float _defaultEmissionRate = 0;
    bool _isPaying = false;
};
}
