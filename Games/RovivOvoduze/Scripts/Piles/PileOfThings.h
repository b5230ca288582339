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
// Things that were taken from a pile. The receiver must destroy them or pass them on.
using PileItems = std::vector<Ref<Node>>;

// A pile that counts any number of things, and shows only the lowest of them.
class PileOfThings final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The key of the saved count.
    const std::string& Id() const { return _id; }
    int Amount() const { return _count; }
    // Changes in steps of one, so that a subscriber sees each thing. A change larger than the pile can show comes as
    // one step.
    const ReadOnlyProperty<int>& ReactiveCount() const { return _count; }
    int Capacity() const;
    // `capacity` is rounded down to whole layers. Things above it stay until the next `SetTo` or `Add`.
    void SetCapacity(int capacity);

    // Clamps `amount` to 0 and the capacity.
    void SetTo(int amount);
    void Add(int amount);
    // Things that are taken away fly into `target`.
    void AnimateAndSetTo(int amount, Node& target);
    // Takes the topmost things first. Returns fewer nodes than `taken` if the pile holds or can show no more.
    PileItems RemoveFrom(int taken);
    // If the pile is full, returns false and leaves the item to the caller.
    bool AddTo(Node& item);
    // Where the next thing will land, in world space: the pile's own position once it holds more than it shows.
    Vector3 NextPosition() const;

    // Reserves room for things that are on their way to the pile. They are saved as if they had arrived.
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
    std::vector<int> _pileDimensions{2, 2, 10}; // places along x, number of layers, places along z
    Vector3 _size{1};                           // size of a layer
    Template<Node> _item;
    bool _stackEndlessly = false;
    float _yOffset = 0;         // height of a layer
    bool _spreadAround = false; // places things on a circle instead of the grid
    int _maximumForVisualPile = 42;

    PileItems _instantiatedOnes; // bottom first
    Property<int> _count;
    int _incoming = 0;
};
}
