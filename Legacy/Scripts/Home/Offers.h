#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
class Text;
}

namespace Corvalenta::Legacy
{
class NPC;
struct RewardPallette;
}

namespace Corvalenta::Legacy::Home
{
// A button with a price that floats above an object in the world. Where it is too far from the camera, or covered by
// the controls at the bottom, it fades out and lets touches through.
class FloatingButton : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    virtual void ButtonPressed() = 0;

protected:
    void ShowOver(Node& target, int price);

    bool _disabled = false;

private:
    Ref<Text> _priceText;
    float _displayDistance = 15; // from the camera to the target
    Ref<Node> _target;
    bool _far = false;
    bool _faded = false;
    TweenSlot _fade;
};

class GroundSegment;

// Buys a `GroundSegment`.
class SegmentButton final : public FloatingButton
{
public:
    void Enable(GroundSegment& segment);
    void ButtonPressed() override;

private:
    Ref<GroundSegment> _segment;
};

// An area of the plot that can be bought with gems. Its node is hidden until then.
class GroundSegment final : public Component
{
public:
    // The area is offered once all segments of at least one group have been bought, and without groups from the
    // start.
    struct ReqSegmentGroup
    {
        std::vector<Ref<GroundSegment>> segments;

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;

    const std::string& UnlockID() const { return _unlockID; }
    int UnlockPrice() const { return _unlockPrice; }
    bool IsUnlocked() const { return _unlocked; }
    bool IsOffered() const { return static_cast<bool>(_button); }
    bool UnlockAble() const;

    // Shows or hides the area without any animation.
    void SetUnlocked(bool isUnlocked);
    void SetAsUnlockable();
    void Unlock();

private:
    std::string _unlockID;
    int _unlockPrice = 10;
    std::vector<ReqSegmentGroup> _reqSegmentGroups;
    Template<SegmentButton> _segmentButton;
    Template<Node> _segmentIndicator;

    bool _unlocked = false;
    Ref<SegmentButton> _button;
    Ref<Node> _areaIndicator;
};

class Gacha;

// Draws a reward from a `Gacha`.
class GachaButton final : public FloatingButton
{
public:
    // The button appears after one second.
    void Enable(Gacha& gacha);
    void ScaleButtonTo(float scale, double seconds);
    void ButtonPressed() override;

private:
    Ref<Gacha> _gacha;
    TweenSlot _scale;
};

// A machine from which the player draws random rewards, or a chest that works once. The player keeps only companions:
// other rewards are just shown.
class Gacha final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    int SummonCost() const { return _summonCost; }
    // True from the payment until the reward's screen has been closed.
    bool IsSummoning() const { return _isSummoning; }

    // Draws a reward if the player can pay for it. Does nothing while the reward of any machine or chest is being
    // shown.
    void Summon();
    // Does nothing unless this machine's reward is being shown.
    void Close();

private:
    void ShowReward(const Asset<Node>& reward);
    void GiveReward();

    int _summonCost = 15;
    std::optional<Asset<RewardPallette>> _rewards; // if missing, the manager's rewards are used
    Ref<Animator> _itemAnimator;
    bool _chest = false;

    Ref<GachaButton> _gachaButton;
    Asset<NPC> _newCompanion;
    bool _isSummoning = false;
};
}
