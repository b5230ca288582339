/*
 * Keeps two records of a pile in step: `_count` holds the full number, and `_instantiatedOnes`
 * holds nodes for the lowest things only. Between calls there are as many nodes as the smaller of
 * the count and `_maximumForVisualPile`. The node list works as a stack, so its size is also the
 * slot of the next node. `SetTo`, `RemoveFrom` and `AddTo` change the nodes first and finish with
 * `CountTo`, so that subscribers to the count find the nodes already adjusted.
 */
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Utils/Values/AddSaturated.h"

#include <limits>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
// Spreads a row over its whole length: the first and the last thing lie at its ends.
float PlaceInRow(int index, int count, float length)
{
    // Three places over a length of 2 lie at -1, 0 and 1. A row of one place skips the division,
    // which would be 0 / 0.
    return -length / 2 + (count > 1 ? length * static_cast<float>(index) / static_cast<float>(count - 1) : 0);
}

void PopIn(Node& item)
{
    ScaleTo(item, 1, 0.5).From(0).Eased(Ease::OutBack);
}
}

COMPONENT(PileOfThings, Component, _id, _pileDimensions, _size, _item, _stackEndlessly, _yOffset, _spreadAround,
          _maximumForVisualPile)

int PileOfThings::Capacity() const
{
    // With the default dimensions a layer has 2 * 10 = 20 places, and two layers hold 40 things.
    // An endless pile ignores the number of layers.
    return _stackEndlessly ? std::numeric_limits<int>::max() : PlacesInLayer() * _pileDimensions[1];
}

void PileOfThings::SetCapacity(int capacity)
{
    // This must come first, because `PlacesInLayer` reads the dimensions at 0 and 2 and throws if
    // they are missing.
    if (_pileDimensions.size() < 3)
    {
        LogError("Not enough dimensions in pile of things ided: {}", _id);
        return;
    }
    // With 20 places in a layer, a capacity of 45 gives two layers and so 40 things, while 19
    // gives no layer at all. A layer without places must not be divided by.
    _pileDimensions[1] = PlacesInLayer() > 0 ? capacity / PlacesInLayer() : 0;
    if (_pileDimensions[1] == 0)
    {
        LogError("{} had its capacity set to 0!", _id);
    }
}

void PileOfThings::SetTo(int amount)
{
    amount = std::clamp(amount, 0, Capacity());
    // Only the visible part gets nodes: with a maximum of 42, an amount of 100 stops at 42 nodes
    // and the rest is just counted.
    while (std::ssize(_instantiatedOnes) < std::min(amount, _maximumForVisualPile))
    {
        Node& item = _item.Instantiate(GetNode());
        Place(item);
        PopIn(item);
    }
    while (std::ssize(_instantiatedOnes) > amount)
    {
        Destroy(*_instantiatedOnes.back());
        _instantiatedOnes.pop_back();
    }
    CountTo(amount);
}

void PileOfThings::Add(int amount)
{
    // The sum saturates because an endless pile may count up to the largest int, where a plain
    // addition would overflow.
    SetTo(Utils::AddSaturated(Amount(), amount));
}

void PileOfThings::AnimateAndSetTo(int amount, Node& target)
{
    amount = std::clamp(amount, 0, Capacity());
    // Going from 10 to 4, `RemoveFrom` already lowers the count to 4, and `SetTo` finds nothing
    // left to do. Going from 4 to 10, it is asked for -6, clamps that to 0 and returns no nodes,
    // and `SetTo` adds the six things.
    for (const Ref<Node>& item : RemoveFrom(Amount() - amount))
    {
        // The punch starts at 0.3 seconds, before the jump of 0.5 seconds lands. The callback
        // copies `item`, because the list it comes from is gone by then.
        Sequence(*item)
            .Append(JumpTo(*item, target.Position(), 2, 0.5).Eased(Ease::Linear))
            .Insert(0.3, PunchScale(target, Vector3(0.2f), 0.5, 4).From(1))
            .OnDone([item] { Destroy(*item); });
    }
    SetTo(amount);
}

PileItems PileOfThings::RemoveFrom(int taken)
{
    taken = std::clamp(taken, 0, Amount());
    const int left = Amount() - taken;
    // The topmost things of a large pile have no nodes. As many as the pile can show get one now, to be seen moving.
    const int unseen = std::min(taken, Amount() - static_cast<int>(_instantiatedOnes.size()));
    PileItems items;
    // Taking 60 of 100 things with 42 shown leaves 40. Of the 60, 58 are unseen and 2 have nodes,
    // so 42 - 2 = 40 new nodes are made and the loop below adds the 2. Taking all 100 makes no new
    // ones, because the 42 existing nodes fill the limit.
    for (int i = std::min(unseen, _maximumForVisualPile - (taken - unseen)); i > 0; --i)
    {
        items.emplace_back(_item.Instantiate(GetNode()));
    }
    for (; std::ssize(_instantiatedOnes) > left; _instantiatedOnes.pop_back())
    {
        // The node may still be growing in from scale 0, so its tween is finished before it leaves
        // the pile.
        CompleteTweens(*_instantiatedOnes.back());
        items.push_back(_instantiatedOnes.back());
    }
    CountTo(left);
    return items;
}

bool PileOfThings::AddTo(Node& item)
{
    if (Amount() >= Capacity())
    {
        return false;
    }
    // A tween left over from the item's flight would work against the new position and scale.
    KillTweens(item);
    if (Amount() < _maximumForVisualPile)
    {
        item.SetParent(&GetNode());
        Place(item);
        PopIn(item);
    }
    else
    {
        Destroy(item);
    }
    CountTo(Amount() + 1);
    return true;
}

Vector3 PileOfThings::NextPosition() const
{
    return GetNode().ToWorldPoint(Amount() > std::ssize(_instantiatedOnes) ? Vector3(0) : SlotPosition(Amount()));
}

int PileOfThings::AmountWithIncoming() const
{
    return Utils::AddSaturated(Amount(), _incoming);
}

SaveStateCommand PileOfThings::SaveCommand() const
{
    return UpdatePileSaveStateCommand{_id, AmountWithIncoming()};
}

int PileOfThings::PlacesInLayer() const
{
    return _pileDimensions.at(0) * _pileDimensions.at(2);
}

Vector3 PileOfThings::SlotPosition(int slot) const
{
    if (_spreadAround)
    {
        // The slot plays no part here: each call draws a new angle on a circle that fits the
        // shorter side of the layer.
        return DirectionOfYaw(GetRandom().Float(0, 360)) * (std::min(_size.x, _size.z) / 2);
    }
    // Slots fill along z first, then x, then upwards. With dimensions 2, 2, 10, slot 35 is in
    // layer 1 at place 15 of that layer, which is index 1 along x and 5 along z.
    const int rows = _pileDimensions[2];
    const int layer = slot / PlacesInLayer();
    const int inLayer = slot % PlacesInLayer();
    return {PlaceInRow(inLayer / rows, _pileDimensions[0], _size.x), static_cast<float>(layer) * _yOffset,
            PlaceInRow(inLayer % rows, rows, _size.z)};
}

void PileOfThings::Place(Node& item)
{
    // The slot is the number of nodes so far, so the position must be set before the item joins
    // the list.
    item.SetLocalPose({SlotPosition(static_cast<int>(_instantiatedOnes.size()))});
    _instantiatedOnes.emplace_back(item);
}

void PileOfThings::CountTo(int amount)
{
    // With a maximum of 42, a change of 42 is counted in 42 steps, while a change of 43 is set at
    // once and leaves the loop below nothing to do.
    if (std::abs(amount - Amount()) > _maximumForVisualPile)
    {
        _count.Set(amount);
    }
    while (Amount() != amount)
    {
        _count.Set(Amount() + (amount > Amount() ? 1 : -1));
    }
}
}
