#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Games/DedozIvozir/Scripts/UI/DedozIvozirUIHandle.h"

#include <utility>

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;

class DedozIvozirMenuUIHandle final : public DedozIvozirUIHandle
{
public:
    class ICallbacks
    {
    public:
        // `LevelUpKick` and `LevelUpWallDistance` return true if the upgrade was bought.
        virtual Task<bool> LevelUpKick() = 0;
        virtual Task<bool> LevelUpWallDistance() = 0;
        virtual void RageAdvertisementPopupOpen() = 0;

    protected:
        ~ICallbacks() = default;
    };

    DedozIvozirMenuUIHandle(ICallbacks& callbacks, const DedozIvozirState& game, ReadOnlyProperty<bool> adLoaded)
        : DedozIvozirUIHandle(game, "DedozIvozirMenuUiRoot", TouchesBelow::Allowed),
          Callbacks(callbacks),
          AdLoaded(std::move(adLoaded))
    {
    }

    ICallbacks& Callbacks;
    const ReadOnlyProperty<bool> AdLoaded;
};

// The button of one upgrade, with the signs around it.
class UpgradeButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<>& Clicked() const { return Get<Button>()->Clicked; }
    Text& LevelText() const { return *_levelText; }
    void ShowPrice(int cost, int coins, bool isAdLoaded);
    void ShowAvailability(int cost, int coins, bool isAdLoaded);
    bool IsPointedAt() const { return _pointer->IsSelfActive(); }
    void HideIndicators();
    void Celebrate() { _particles->Emit(35); }

private:
    void ShowLabel(bool isShown);

    Ref<Text> _levelText;
    Ref<Text> _costText;
    Ref<Node> _free; // shown if the player can have it for an advertisement
    // Shown if it would take an advertisement, but none is ready. A purchase that leaves too few coins doesn't show it.
    Ref<Node> _adLoading;
    Ref<Node> _pointer; // shown if the player has enough coins, but only on one of the buttons
    Ref<Node> _label;   // shown if the player has twice the price, but only where the pointer is
    Ref<ParticleEmitter> _particles;
    bool _isLabelShown = false;
    TweenSlot _labelTween;
};

class DedozIvozirMenuUiRoot final : public DedozIvozirUiRoot<DedozIvozirMenuUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    void Bind(UpgradeButton& button, const ReadOnlyProperty<int>& cost);
    void EnableOnlyOneUpgradeIndicator();
    Task<> LevelUp(Ref<UpgradeButton> button);

    Ref<Button> _preGameRageAdButton;
    Ref<UpgradeButton> _kickLevelButton;
    Ref<UpgradeButton> _wallDistanceLevelButton;
    Ref<Text> _coinsInBankText;
    Ref<Text> _levelNumberText;
    bool _active = false;
};

class DedozIvozirRageAdvertisementPopupUIHandle final : public DedozIvozirUIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual Task<bool> PreGameRageAdWatch() = 0;

    protected:
        ~ICallbacks() = default;
    };

    DedozIvozirRageAdvertisementPopupUIHandle(ICallbacks& callbacks, const DedozIvozirState& game,
                                              ReadOnlyProperty<bool> adLoaded)
        : DedozIvozirUIHandle(game, "DedozIvozirRageAdvertisementPopupUiRoot", TouchesBelow::Allowed),
          Callbacks(callbacks),
          AdLoaded(std::move(adLoaded))
    {
    }

    ICallbacks& Callbacks;
    const ReadOnlyProperty<bool> AdLoaded;
};

class DedozIvozirRageAdvertisementPopupUiRoot final
    : public DedozIvozirUiRoot<DedozIvozirRageAdvertisementPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Button> _adButton;
    Ref<Button> _closeButton;
    bool _isAnswered = false;
};
}
