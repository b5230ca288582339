/*
 * Runs the counters: who staffs them, when the next sale is due, and how burgers are packed into
 * boxes. `WorkForceBehaviour` follows the player through trigger events until an employee is
 * spawned, and the counters read its state to choose a selling interval or to decide whether
 * packing can go on. In packing, `AddItemsForOperation` books the burgers as incoming on the input
 * pile, and `AnimateItemForConversion` releases them once their box is on the output pile.
 */
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"

#include "Engine/Drawing/WorldShape.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Pose.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"
#include "Utils/Values/TimerText.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RovivOvoduze
{
COMPONENT(WorkForceBehaviour, Component, _indicator, _activeColor)

void WorkForceBehaviour::SpawnEmployee(const Template<Node>& employee)
{
    _hasEmployee = true;
    ScaleTo(employee.Instantiate(GetNode()), 1, 0.4).From(0).Eased(Ease::OutBack);
    UpdateIndicator();
}

void WorkForceBehaviour::OnTriggerEnter(Collider& other)
{
    // `OnTriggerExit` does not check for an employee, so a player who was standing here when one
    // was hired is still cleared when he leaves.
    if (_hasEmployee || !other.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        return;
    }
    _hasPlayer = true;
    UpdateIndicator();
    _pulse = ScaleTo(*_indicator, 1.25f, 0.5).From(1).Eased(Ease::InOutQuad).Yoyo();
}

void WorkForceBehaviour::OnTriggerExit(Collider& other)
{
    if (!other.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        return;
    }
    _hasPlayer = false;
    UpdateIndicator();
    _pulse = ScaleTo(*_indicator, 1, 0.1);
}

void WorkForceBehaviour::UpdateIndicator()
{
    _indicator->SetColor(IsStaffed() ? _activeColor : Color::White);
}

COMPONENT(CustomerCounter, Component, _sinkOfItems, _moneyPile, _workForceBehaviour, _playerSellingInterval)

PileOfThings& CustomerCounter::Goods() const
{
    return _sinkOfItems->Pile();
}

CarryableItemType CustomerCounter::SoldGoodsType() const
{
    return _sinkOfItems->ItemType();
}

bool CustomerCounter::TickTime(TimeSpan delta)
{
    // With a selling interval of 1 second and a player interval of 0.2, the player alone sells
    // every 0.2 seconds. If upgrades bring the selling interval down to 0.1, the smaller value
    // wins and he sells at 0.1.
    const bool isPlayerAlone = WorkForce().IsStaffed() && !WorkForce().HasEmployee();
    return _timer.Tick(delta, isPlayerAlone ? std::min(_sellingInterval, Utils::Seconds(_playerSellingInterval))
                                            : _sellingInterval);
}

COMPONENT(ConversionCounter, Component, _sinkOfItems, _output, _workForceBehaviour, _crateTemplate, _crate,
          _itemsRequiredForConversion)

PileOfThings& ConversionCounter::Input() const
{
    return _sinkOfItems->Pile();
}

bool ConversionCounter::CanWork() const
{
    return _workForceBehaviour->IsStaffed() && Input().Amount() > 0 && Output().Room() > 0;
}

Task<> ConversionCounter::AddItemsForOperation(PileItems items, CancellationToken ct)
{
    static constexpr Vector3 slots[] = {{-0.2f, 0, -0.2f}, {-0.2f, 0, 0.2f}, {0.2f, 0, -0.2f}, {0.2f, 0, 0.2f}};
    // Booked as a whole before the first jump, so the burgers keep their room on the input pile
    // during the animation.
    Input().ChangeIncoming(static_cast<int>(items.size()));
    for (const Ref<Node>& item : items)
    {
        item->SetParent(_crate.Get());
        // Items beyond the fourth have no slot: they are not scaled or moved, but still count as
        // stored.
        if (_storedItems < std::ssize(slots))
        {
            ScaleTo(*item, 0.7f, 0.2);
            co_await JumpTo(*item, _crate->ToWorldPoint(slots[_storedItems]), 1, 0.2);
        }
        ++_storedItems;
    }
}

Task<> ConversionCounter::AnimateItemForConversion(CancellationToken ct)
{
    // Taken before the jump, because the next crate must stand where this one stood.
    const Pose place = _crate->WorldPose();
    co_await JumpTo(*_crate, Output().NextPosition(), 1, 0.2);
    // The output pile makes a node of its own for the new box, so the crate is not needed any more.
    Destroy(*_crate);
    Output().Add(1);
    _crate = _crateTemplate.Instantiate(GetNode(), place);
    ScaleTo(*_crate, 1, 0.15).From(0.5f);
    // Takes the old count and resets it in one step: with 4 stored, the incoming amount falls by
    // 4. It follows `Add`, so the burgers stay booked until the box exists.
    Input().ChangeIncoming(-std::exchange(_storedItems, 0));
}
}
