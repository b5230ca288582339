/*
 * Adds subscribers to a list and ends them through `End`, whether the handle, owner, token or list
 * asks for it. A listening slot and its list hold each other until `End` breaks that cycle. Ended
 * slots stay stored while a delivery walks the list.
 */
#include "Engine/Reactive/Subscription.h"

#include "Engine/Core/Log.h"
#include "Engine/Tasks/CancelState.h"

#include <algorithm>

namespace Corvalenta::Detail
{
namespace
{
thread_local int totalCount = 0;
}

void SubscriptionSlot::TieTo(const Lifetime& lifetime)
{
    if (lifetime.Owner())
    {
        _owner = lifetime.Owner();
        _owner->Attach(*this);
    }
    else if (lifetime.Token().CanBeCancelled())
    {
        _token = lifetime.Token();
        _token.State()->Add(*this);
    }
}

void SubscriptionSlot::End()
{
    const Shared<SubscriptionSlot> keepAlive(this);
    // Emptying `_list` first marks the slot as ended, so a repeated call changes no count.
    if (Shared<SubscriberList> list = std::exchange(_list, {}))
    {
        Attachment::Leave();
        CancelHook::Leave();
        _owner = nullptr;
        --list->_count;
        --totalCount;
        list->Compact();
    }
}

bool SubscriberList::Add(const Shared<SubscriptionSlot>& slot, const Lifetime* lifetime)
{
    if (_isClosed || (lifetime && lifetime->HasEnded()))
    {
        return false;
    }
    if (lifetime)
    {
        slot->TieTo(*lifetime);
    }
    slot->_list = Shared<SubscriberList>(this);
    _slots.push_back(slot);
    ++_count;
    ++totalCount;
    return true;
}

int SubscriberList::TotalCount()
{
    return totalCount;
}

void SubscriberList::Close()
{
    // Set first, so that nothing can be added while `EndAll` runs.
    _isClosed = true;
    EndAll();
}

void SubscriberList::EndAll()
{
    // Each ending slot lets go of the list, and the last could otherwise delete it inside the
    // loop.
    const Shared<SubscriberList> keepAlive(this);
    // Ending a subscription frees its handler, which may end others.
    const auto slots = _slots;
    for (const auto& slot : slots)
    {
        slot->End();
    }
}

void SubscriberList::Compact()
{
    // Deliveries walk by index, so erasing now would shift slots still to be visited. With 3 slots
    // and a `_count` of 2, one is removed once `_deliveries` is 0.
    if (_deliveries > 0 || _count == _slots.size())
    {
        return;
    }
    // The ended slots are freed when the list is whole again, because what a handler has captured may end other
    // subscriptions of the same list.
    std::vector<Shared<SubscriptionSlot>> ended;
    std::erase_if(_slots,
                  [&ended](Shared<SubscriptionSlot>& slot)
                  {
                      // Read before the move, which leaves `slot` null.
                      const bool hasEnded = !slot->_list;
                      if (hasEnded)
                      {
                          ended.push_back(std::move(slot));
                      }
                      return hasEnded;
                  });
}

SubscriberList::Delivery::~Delivery()
{
    --_list->_deliveries;
    _list->Compact();
}

void LogSubscriberError()
{
    // Must run inside a `catch` block, since `std::current_exception` is null elsewhere.
    LogException(std::current_exception(), "a subscriber");
}
}
