#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TickTimer.h"

#include <optional>
#include <set>
#include <vector>

namespace Corvalenta
{
class Animator;
class FieldVisitor;
class Node;
}

namespace Corvalenta::RovivOvoduze
{
class PileOfThings;

// A table for guests. It is unlocked while its node is active. While trash lies on it, no new guests are sent there.
class CustomerTable final : public Component
{
public:
    // The time in which the guests of one table eat a burger.
    static constexpr TimeSpan TableTickInterval = TimeSpan::FromTicks(3500 * TimeSpan::TicksPerMillisecond);

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Raised when the last trash has been taken away, and when the table first appears.
    Event<> OnTableCleaned;

    int TableNumber() const { return _tableNumber; }
    bool IsUnlocked() const;
    PileOfThings& BurgerPile() const { return *_burgerPile; }
    PileOfThings& TrashPile() const { return *_trashPile; }
    PileOfThings& MoneyPile() const { return *_moneyPile; }
    bool HasBurgersLeft() const;
    bool HasTrash() const;
    bool IsServiceable() const { return HasAvailableSeats() && !HasTrash(); }
    // True each time the guests have eaten another burger.
    bool TickTime(TimeSpan delta) { return _timer.Tick(delta, TableTickInterval); }

    int Seats() const { return static_cast<int>(_seats.size()); }
    // Counts guests who sit at the table and those who are on their way to it.
    int SeatedCustomers() const { return static_cast<int>(_takenSeats.size()); }
    bool HasAvailableSeats() const { return SeatedCustomers() < Seats(); }
    // False if there is no seat with this index.
    bool IsSeatFree(int index) const { return index >= 0 && index < Seats() && !_takenSeats.contains(index); }
    std::optional<int> AvailableSeat() const;
    // A guest on this seat takes the node's position and rotation.
    const Node& SeatByIndex(int index) const { return *_seats.at(static_cast<std::size_t>(index)); }
    void SeatCustomer(int index) { _takenSeats.insert(index); }
    void EmptyTableOfCustomers() { _takenSeats.clear(); }

private:
    Ref<Animator> _animator;
    int _tableNumber = 1;
    std::vector<Ref<Node>> _seats;
    Ref<PileOfThings> _burgerPile;
    Ref<PileOfThings> _trashPile;
    Ref<PileOfThings> _moneyPile;
    std::set<int> _takenSeats;
    TickTimer _timer;
};
}
