#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

namespace Corvalenta::RovivOvoduze
{
class ItemSink;

// The player or a worker. The load changes at once; the things follow by their animations.
class ICarrier
{
public:
    virtual bool IsPlayer() const = 0;
    virtual const CarriedLoad& Load() const = 0;
    // Both return how many it were.
    virtual int TryToAddItems(int amount, CarryableItemType type) = 0;
    virtual int TryToRemoveItems(int amount, CarryableItemType type) = 0;
    // `startingStreak` is how many were moved before in this stop.
    virtual Task<> AnimateItemsAdded(PileItems items, int startingStreak, CancellationToken ct) = 0;
    virtual Task<> TransferToPile(ItemSink& sink, int amount, int startingStreak, CancellationToken ct) = 0;

protected:
    ~ICarrier() = default;
};
}
