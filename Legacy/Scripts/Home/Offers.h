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
// A button with a price that floats over something in the world. Far from the camera and under the controls at the
// bottom it fades, and lets touches through.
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
    float _displayDistance = 15;
    Ref<Node> _target;
    bool _far = false;
    bool _faded = false;
    TweenSlot _fade;
};

class GroundSegment;

class SegmentButton final : public FloatingButton
{
public:
    void Enable(GroundSegment& segment);
    void ButtonPressed() override;

private:
    Ref<GroundSegment> _segment;
};

// An area of the plot that is bought with gems. Its node is hidden until then.
class GroundSegment final : public Component
{
public:
    // All of one group are needed, and one of the groups.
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

    // As it was saved, without a show.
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

class GachaButton final : public FloatingButton
{
public:
    // It comes after a second.
    void Enable(Gacha& gacha);
    void ScaleButtonTo(float scale, double seconds);
    void ButtonPressed() override;

private:
    Ref<Gacha> _gacha;
    TweenSlot _scale;
};

// A machine, or a chest that opens once, from which a reward is drawn. Only companions are given; the others are just
// shown.
class Gacha final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    int SummonCost() const { return _summonCost; }
    // Paid, and not yet closed.
    bool IsSummoning() const { return _isSummoning; }

    // Nothing while any summon is open.
    void Summon();
    // Nothing without one.
    void Close();

private:
    void ShowReward(const Asset<Node>& reward);
    void GiveReward();

    int _summonCost = 15;
    std::optional<Asset<RewardPallette>> _rewards; // left out: the manager's
    Ref<Animator> _itemAnimator;
    bool _chest = false;

    Ref<GachaButton> _gachaButton;
    Asset<NPC> _newCompanion;
    bool _isSummoning = false;
};
}
