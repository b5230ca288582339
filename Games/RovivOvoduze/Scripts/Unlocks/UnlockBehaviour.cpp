/*
 * Connects the squares on the floor with the item they sell. A square notices the player standing
 * still and raises its event, which `UnlockBehaviour` passes on as its own for whoever takes the
 * money. Paid amounts come back through `Spend` or through a change of the item's data, and both
 * end in `ShowPaid`, which stores the sum and redraws the squares.
 */
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockBehaviour.h"

#include "Engine/Core/Log.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/SceneAnimations.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockeableItemBehaviour.h"
#include "Utils/Values/CompactNumber.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RovivOvoduze
{
COMPONENT(UnlockUIBehaviour, Component, _canvas, _fill, _costText)

void UnlockUIBehaviour::UpdateFillAndText(int paid, int total)
{
    // Nothing is left to buy, so the old display stays. This also avoids a division by zero below.
    if (total == 0)
    {
        return;
    }
    // With 30 paid of 120, the text shows 90 and the fill is 0.25. If more is paid than the total,
    // they stop at 0 and 1.
    _costText->SetText(R"(<sprite name="Bill">)" + Utils::ToCompactNumber(std::max(0, total - paid)));
    _fill->SetFill(Clamp01(static_cast<float>(paid) / static_cast<float>(total)));
}

void UnlockUIBehaviour::Punch()
{
    // The running tween jumps to its end first, so that the punch starts from a finished size and
    // not from one in between.
    _scaleTween.Complete();
    _scaleTween = PunchScale(*_canvas, Vector3(0.3f), 0.3, 4);
}

void UnlockUIBehaviour::OnEnabled()
{
    _scaleTween = ScaleTo(*_canvas, 1, 0.35).From(0).Eased(Ease::OutBack);
}

void UnlockUIBehaviour::OnTriggerEnter(Collider& other)
{
    if (other.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        ScaleCanvas(1.1f);
    }
}

void UnlockUIBehaviour::OnTriggerStay(Collider& other)
{
    const auto* const player = other.Get<RovivOvoduzePlayerCharacterBehaviour>();
    // The order matters: `exchange` runs only for a player who stands still, so walking across
    // does not use up the stop. It returns the old value, so the first such call raises the event
    // and the later ones do not.
    if (player && !player->IsMoving() && !std::exchange(_isLockedForUnlocking, true))
    {
        PlayerStopped.Raise();
    }
}

void UnlockUIBehaviour::OnTriggerExit(Collider& other)
{
    if (other.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        ScaleCanvas(1);
        _isLockedForUnlocking = false;
    }
}

void UnlockUIBehaviour::ScaleCanvas(float scale)
{
    _scaleTween.Complete();
    _scaleTween = ScaleTo(*_canvas, scale, 0.25).Eased(Ease::OutBack);
}

COMPONENT(UnlockBehaviour, Component, _unlockUIBehaviour, Optional(_upgradeUIBehaviour),
          Optional(_upgradeAnimationRoot))

void UnlockBehaviour::OnCreated()
{
    // Needed before the subscriptions below, which read the item.
    _item = Get<UnlockeableItemBehaviour>();
    if (!_unlockUIBehaviour)
    {
        LogError("Unlock UI Behaviour was missing for {}", GetNode().Name());
        return;
    }
    // Both squares raise the same event, so a listener cannot tell them apart. `Position` finds
    // the one in use.
    _unlockUIBehaviour->PlayerStopped.Subscribe(this, [this] { PlayerStopped.Raise(); });
    if (_upgradeUIBehaviour)
    {
        _upgradeUIBehaviour->PlayerStopped.Subscribe(this, [this] { PlayerStopped.Raise(); });
        _upgradeUIBehaviour->GetNode().ActiveWhile(_item->IsUpgradeUnlocked());
    }
    // The saved amount replaces the local count that `Spend` has built up.
    _item->UnlockData().Subscribe(this, [this](const ItemUnlockAndLevel& data) { ShowPaid(data.SpentCurrency); });
}

const std::string& UnlockBehaviour::UnlockId() const
{
    return _item->UnlockName();
}

int UnlockBehaviour::UpgradeLevel() const
{
    return _item->UnlockData()->Level;
}

int UnlockBehaviour::TotalCost() const
{
    return _item->UnlockData()->NextCost.value_or(0);
}

void UnlockBehaviour::Spend(int amount)
{
    // Changes just the count and the display. The money itself is taken by `PadPayments` before
    // this call. With 40 paid, an amount of 20 makes it 60, and `LeftToSpend` falls by 20.
    ShowPaid(_paidCost + amount);
}

Vector3 UnlockBehaviour::Position() const
{
    return (_upgradeUIBehaviour && _item->IsUpgradeUnlocked().Get() ? _upgradeUIBehaviour : _unlockUIBehaviour)
        ->GetNode()
        .Position();
}

void UnlockBehaviour::AnimateUnlock()
{
    if (auto* const animation = Get<UnlockAnimationBehaviour>())
    {
        animation->Animate();
    }
}

void UnlockBehaviour::AnimateEntranceUnlock()
{
    if (auto* const animation = Get<EntranceAnimationBehaviour>())
    {
        animation->Animate();
    }
}

void UnlockBehaviour::AnimateUpgrade()
{
    if (_upgradeAnimationRoot)
    {
        // Upgrades can follow quickly, and a punch on top of an unfinished one would start from a
        // distorted size.
        CompleteTweens(*_upgradeAnimationRoot);
        PunchScale(*_upgradeAnimationRoot, Vector3(0.3f), 0.5, 4);
    }
    if (_upgradeUIBehaviour)
    {
        _upgradeUIBehaviour->Punch();
    }
}

void UnlockBehaviour::ShowPaid(int paid)
{
    _paidCost = paid;
    // Used without a test, because `OnCreated` subscribes to the data only if this square exists.
    // A hidden upgrade square is updated as well, so it is right when it appears.
    _unlockUIBehaviour->UpdateFillAndText(paid, TotalCost());
    if (_upgradeUIBehaviour)
    {
        _upgradeUIBehaviour->UpdateFillAndText(paid, TotalCost());
    }
}
}
