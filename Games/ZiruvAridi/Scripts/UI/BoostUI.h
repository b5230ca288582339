#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/ZiruvAridi/Scripts/UI/BoostUIHandle.h"

#include <vector>

namespace Corvalenta
{
class Image;
class ParticleEmitter;
class UIGroup;
}

namespace Corvalenta::ZiruvAridi
{
class ZiruvAridiBoostUIRoot;

// Beside a `Button`. While it cools down after a use it ignores presses, `SetInteractable`, `Show` and `Hide`.
class ZiruvAridiBoostButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    BoostType GetBoostType() const { return _boostType; }
    void Set(bool showTutorial, ZiruvAridiBoostUIRoot& uiRoot);
    void OnClick();
    void SetInteractable(bool isActive);
    void SetAdWatchable(bool isWatchable);
    void SetCostType(bool useTokens);
    void Show();
    void Hide();
    // Cools down.
    Task<> BoostUsed(CancellationToken ct);

private:
    bool IsCoolingDown() const { return _loadingIndicator->IsSelfActive(); }
    void Appear(bool isShown, Ease ease);

    Ref<UIGroup> _boostButtonCanvasGroup;
    Ref<Node> _actionableFillVisualsParent;
    Ref<Node> _tutorialHand;
    Ref<Node> _loadingIndicator;
    Ref<Image> _loadingIndicatorImage;
    Ref<Image> _adFillIcon;
    Ref<Node> _adLoadingIndicator;
    Ref<Node> _boostTokenUseIcon;
    BoostType _boostType = BoostType::SpeedBoost;
    float _boostDuration = 0; // seconds of cool-down

    TweenSlot _appearTween;
    Ref<ZiruvAridiBoostUIRoot> _uiRoot;
    bool _showTutorial = false;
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
