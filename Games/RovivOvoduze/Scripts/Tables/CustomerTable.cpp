/*
 * Keeps track of one table's piles and seats. Burgers and trash are read from the piles on
 * request, while taken seats are a set of indexes held by the table. A subscription to the trash
 * count drives both the animation and the cleaned event, so whoever removes trash need not report
 * it.
 */
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

namespace Corvalenta::RovivOvoduze
{
COMPONENT(CustomerTable, Component, _animator, _tableNumber, _seats, _burgerPile, _trashPile, _moneyPile)

void CustomerTable::OnCreated()
{
    // The handler gets the current count on subscribing too, which sets the flag from the start.
    _trashPile->ReactiveCount().Subscribe(this,
                                          [this](int trash)
                                          {
                                              _animator->SetFlag("isClean", trash == 0);
                                              if (trash == 0)
                                              {
                                                  OnTableCleaned.Raise();
                                              }
                                          });
}

bool CustomerTable::IsUnlocked() const
{
    return GetNode().IsActive();
}

bool CustomerTable::HasBurgersLeft() const
{
    return _burgerPile->Amount() > 0;
}

bool CustomerTable::HasTrash() const
{
    return _trashPile->Amount() > 0;
}

std::optional<int> CustomerTable::AvailableSeat() const
{
    // The lowest free index wins: with seats 0 and 2 of four taken, it is 1. A table without seats
    // gives none.
    for (int index = 0; index < Seats(); ++index)
    {
        if (IsSeatFree(index))
        {
            return index;
        }
    }
    return std::nullopt;
}
}
