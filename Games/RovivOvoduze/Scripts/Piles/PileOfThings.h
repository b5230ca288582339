#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Node;
}

namespace Corvalenta::RovivOvoduze
{
// Things that have left a pile. Whoever has them must destroy them or hand them on.
using PileItems = std::vector<Ref<Node>>;

// Counts things that lie somewhere, and shows the lowest of them.
class PileOfThings final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Under which the count is saved.
    const std::string& Id() const { return _id; }
    int Amount() const { return _count; }
    // Tells each single unit, unless more change at once than the pile can show.
    const ReadOnlyProperty<int>& ReactiveCount() const { return _count; }
    int Capacity() const;
    // Rounded down to whole layers. What lies there stays.
    void SetCapacity(int capacity);

    // Held within 0 and the capacity.
    void SetTo(int amount);
    void Add(int amount);
    // What is taken away flies into the target.
    void AnimateAndSetTo(int amount, Node& target);
    // The topmost first. However many are taken, there are no more objects for them than the pile can show.
    PileItems RemoveFrom(int taken);
    // False, and the item stays the caller's, where the pile is full.
    bool AddTo(Node& item);
    // In the world. The pile's own place once it holds more than it shows.
    Vector3 NextPosition() const;

    // Things that are on their way here have their room already, and are saved with the others.
    void ChangeIncoming(int change) { _incoming += change; }
    int AmountWithIncoming() const;
    int Room() const { return std::max(0, Capacity() - AmountWithIncoming()); }
    Application::SaveStateCommand SaveCommand() const;

private:
    int PlacesInLayer() const;
    Vector3 SlotPosition(int slot) const;
    void Place(Node& item);
    void CountTo(int amount);

    std::string _id;
    std::vector<int> _pileDimensions{2, 2, 10}; // places along x, layers, places along z
    Vector3 _size{1};                           // of a layer
    Template<Node> _item;
    bool _stackEndlessly = false;
    float _yOffset = 0;         // height of a layer
    bool _spreadAround = false; // on a circle, not on the grid
    int _maximumForVisualPile = 42;

    PileItems _instantiatedOnes; // bottom first
    Property<int> _count;
    int _incoming = 0;
};
}
