#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

namespace Corvalenta::RovivOvoduze
{
class ItemSink;

// Somebody who carries things: the player or a worker. The load changes at once; the visible things follow by
// animation.
class ICarrier
{
public:
    virtual bool IsPlayer() const = 0;
    virtual const CarriedLoad& Load() const = 0;
    // `TryToAddItems` and `TryToRemoveItems` return how many things were really added or removed.
    virtual int TryToAddItems(int amount, CarryableItemType type) = 0;
    virtual int TryToRemoveItems(int amount, CarryableItemType type) = 0;
    // `startingStreak` counts what this stop has moved so far, these things included. The pitch of the sounds rises
    // with it.
    virtual Task<> AnimateItemsAdded(PileItems items, int startingStreak, CancellationToken ct) = 0;
    virtual Task<> TransferToPile(ItemSink& sink, int amount, int startingStreak, CancellationToken ct) = 0;

protected:
    ~ICarrier() = default;
};
}
