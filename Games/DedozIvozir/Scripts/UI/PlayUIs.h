#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Input/ITouchArea.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Games/DedozIvozir/Scripts/UI/DedozIvozirUIHandle.h"

#include <optional>

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;

class DedozIvozirMovementInputUIHandle final : public DedozIvozirUIHandle
{
public:
    class ICallbacks
    {
    public:
        // Called in every frame while a finger is down, with its movement as a share of `Screen::SwipeWidth`.
        virtual void OnMovement(float amount) = 0;

    protected:
        ~ICallbacks() = default;
    };

    DedozIvozirMovementInputUIHandle(ICallbacks& callbacks, const DedozIvozirState& game)
        : DedozIvozirUIHandle(game, "DedozIvozirMovementInputUiRoot", TouchesBelow::Blocked), Callbacks(callbacks)
    {
    }

    ICallbacks& Callbacks;
};

// The area in which the player drags to steer. Each finger counts by its own movement, so that one that only touches
// does not stop the other.
class SteeringArea final : public Component, public IPressHandler, public IDragHandler, public ITouchArea
{
public:
    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override { --_fingers; }
    bool HasDragThreshold() const override { return false; }
    void OnDragBegin(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override { _movement += event.Movement.x; }
    void OnDragEnd(const PointerEvent& event) override {}
    // The fingers' movement since the last call, as a share of `Screen::SwipeWidth`. Nothing if no finger is down.
    std::optional<float> TakeMovement();
    // Fingers on a hidden area are lifted unheard.
    void OnDisabled() override { _fingers = 0; }

private:
    int _fingers = 0;
    float _movement = 0; // in pixels
};

class DedozIvozirMovementInputUiRoot final : public DedozIvozirUiRoot<DedozIvozirMovementInputUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<SteeringArea> _area;
    // Covers the meta screen's buttons, so it is active only during a run, when they are hidden.
    Ref<Node> _upperArea;
};

class DedozIvozirMovementUIHandle final : public DedozIvozirUIHandle
{
public:
    explicit DedozIvozirMovementUIHandle(const DedozIvozirState& game)
        : DedozIvozirUIHandle(game, "DedozIvozirMovementUiRoot", TouchesBelow::Allowed)
    {
    }
};

class DedozIvozirMovementUiRoot final : public DedozIvozirUiRoot<DedozIvozirMovementUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    void ShowSize(int size);
    void ShowRage(int score);
    void EmojiFeedback(int rageScore);

    Ref<Image> _rageImage;
    Ref<Image> _sizeBar;
    Ref<Text> _charactersCollected;
    Ref<Text> _coinsCollectedText;
    Ref<Text> _levelText;
    Ref<Node> _emojiSlot;
    Template<Node> _emojiSmile;
    Template<Node> _emojiGrin;
    Template<Node> _emojiHeartEyes;
    Template<Node> _emojiSad;
    int _maxLevelToShowEmoji = 4; // levels count from 0

    int _gladEmojisShown = 0;
    bool _emojiSadShown = false;
    int _previousCharacterCount = 0; // the last rage score
    TweenSlot _sizeTween;
    TweenSlot _rageTween;
};

class DedozIvozirFightingUiHandle final : public DedozIvozirUIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual Task<> Attack() = 0;

    protected:
        ~ICallbacks() = default;
    };

    DedozIvozirFightingUiHandle(ICallbacks& callbacks, const DedozIvozirState& game)
        : DedozIvozirUIHandle(game, "DedozIvozirFightingUiRoot", TouchesBelow::Blocked), Callbacks(callbacks)
    {
    }

    ICallbacks& Callbacks;
};

class DedozIvozirFightingUiRoot final : public DedozIvozirUiRoot<DedozIvozirFightingUiHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    void Follow(Image& bar, const ReadOnlyProperty<int>& hp, int maxHp);

    Ref<Button> _attackButton;
    Ref<Image> _playerHPBar;
    Ref<Image> _bossHPBar;
    Ref<Image> _fightTempoBar;
    bool _active = false;
};

class DedozIvozirFlyUiHandle final : public DedozIvozirUIHandle
{
public:
    explicit DedozIvozirFlyUiHandle(const DedozIvozirState& game)
        : DedozIvozirUIHandle(game, "DedozIvozirFlyUiRoot", TouchesBelow::Blocked)
    {
    }
};

class DedozIvozirFlyUiRoot final : public DedozIvozirUiRoot<DedozIvozirFlyUiHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Node> _upgradeWallDistanceTip;
};
}
