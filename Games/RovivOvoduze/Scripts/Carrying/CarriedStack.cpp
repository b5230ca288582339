/*
 * Animates a stack of nodes whose index in `_items` decides their height, depth and tilt. `Push`
 * enters new items in both `_items` and `_flying` and then starts their jumps one by one; an item
 * that lands leaves `_flying` and settles into its slot. `Arrange` moves the resting items
 * whenever the holder or the lean changes, and passes over those in flight. `ThrowTo` takes from
 * the top, so the indexes of the items below stay valid.
 */
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedStack.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Shared/Scripts/Motions/Squash.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
namespace
{
constexpr float BoxLead = 0.3f; // boxes are carried this much farther in front than other things
constexpr float DegreesPerItem = -3;
constexpr double LeanSeconds = 0.2;
constexpr double SecondsBetweenItems = 0.005;
}

COMPONENT(CarriedStack, Component, Optional(_holder), _burgerOffset, _trashOffset, _burgerBoxOffset)

void CarriedStack::SetHolder(Node* holder)
{
    _holder = holder;
    // Empty references must go first, as the loop below and `Arrange` dereference the items.
    std::erase_if(_items, [](const Ref<Node>& item) { return !item; });
    for (const Ref<Node>& item : _items)
    {
        item->SetParent(&Holder());
    }
    Arrange();
}

void CarriedStack::SetLeaning(bool isLeaning)
{
    _isLeaning = isLeaning;
    Arrange();
}

Task<> CarriedStack::Push(PileItems items, CarryableItemType type, std::function<void()> onJump, CancellationToken ct)
{
    _type = type;
    // The whole batch is entered before the first wait, so a `ThrowTo` between two jumps already
    // finds it in the stack.
    for (const Ref<Node>& item : items)
    {
        item->SetParent(&Holder());
        _items.push_back(item);
        _flying.push_back(item);
    }
    for (const Ref<Node>& item : items)
    {
        // The item may have been put down again while the others jumped.
        if (const auto found = std::ranges::find(_items, item); found != _items.end())
        {
            onJump();
            Jump(*item, static_cast<int>(found - _items.begin()));
        }
        co_await Delay(SecondsBetweenItems);
    }
}

Task<> CarriedStack::ThrowTo(ItemSink& sink, CancellationToken ct)
{
    Ref<Node> item;
    if (!_items.empty())
    {
        item = _items.back();
        _items.pop_back();
        std::erase(_flying, item);
        // The item may still be jumping in or settling, and those tweens would compete with the
        // throw. A squash may also be cut off halfway, which is why the scale is set back to 1
        // below.
        KillTweens(*item);
        item->SetParent(nullptr);
        item->SetLocalScale(1);
        RotateTo(*item, Vector3(0), LeanSeconds);
        co_await JumpTo(*item, sink.NextPosition(), 1, 0.3);
    }
    // With an empty stack this is still called, with a null item, so a throw that runs to its end
    // makes exactly one `Receive`.
    sink.Receive(item.Get());
}

Node& CarriedStack::Holder() const
{
    return _holder ? *_holder : GetNode();
}

bool CarriedStack::Leans() const
{
    return _isLeaning && _type != CarryableItemType::BurgerBox;
}

Vector3 CarriedStack::SlotPosition(int index) const
{
    const auto i = static_cast<float>(index);
    if (Leans())
    {
        // The stack bends back more and more towards its top.
        const float sag = 0.005f * i * (i - 1);
        // For index 4 and an offset of 0.25, the sag is 0.06, the height 0.888 and the depth
        // -0.14. Indexes 0 and 1 have no sag.
        return {0, _burgerOffset * i - 0.1f - 0.2f * sag, -(sag + 0.02f * i)};
    }
    if (_type == CarryableItemType::BurgerBox)
    {
        return {0, _burgerBoxOffset * i, BoxLead};
    }
    return {0, (_type == CarryableItemType::Trash ? _trashOffset : _burgerOffset) * i, 0};
}

Vector3 CarriedStack::SlotAngles(int index) const
{
    return {Leans() ? DegreesPerItem * static_cast<float>(index) : 0, 0, 0};
}

void CarriedStack::Jump(Node& item, int index)
{
    LocalRotateTo(item, SlotAngles(index), _type == CarryableItemType::BurgerBox ? 0.4 : LeanSeconds);
    LocalJumpTo(item, SlotPosition(index), 1, 0.25)
        .OnDone(
            [this, &item, index]
            {
                std::erase(_flying, Ref(item));
                Shared::Squash(item);
                // The lean may have changed during the flight, when `Arrange` left this item out,
                // so its slot is worked out again here.
                Settle(item, index);
            });
}

void CarriedStack::Settle(Node& item, int index)
{
    LocalRotateTo(item, SlotAngles(index), LeanSeconds);
    LocalMoveTo(item, SlotPosition(index), LeanSeconds);
}

void CarriedStack::Arrange()
{
    for (int index = 0; index < std::ssize(_items); ++index)
    {
        if (!Utils::Contains(_flying, _items[index]))
        {
            Settle(*_items[index], index);
        }
    }
}
}
