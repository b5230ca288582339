/*
 * Keeps `_isBusy` true while the list of locks has an entry or an ad is shown, and recomputes it
 * after a change of either. A lock lives as long as its `Scope`, which erases exactly its own
 * entry.
 */
#include "Shared/Scripts/UniversalMeta/BusyLocks.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Ref.h"

#include <algorithm>

namespace Corvalenta::Shared
{
using namespace Application;

void BusyLocks::Initialize()
{
    _ads.IsShowingAd().Subscribe(this, &BusyLocks::UpdateBusyState);
}

Utils::Scope BusyLocks::MarkAsBusy(std::string_view id)
{
    // A list keeps this iterator valid while other locks come and go. It stores a view, so the
    // text of `id` must outlive the lock.
    const auto lock = _locks.insert(_locks.end(), id);
    UpdateBusyState();
    return Utils::Scope{[self = Ref{*this}, lock]
                        {
                            if (self)
                            {
                                self->_locks.erase(lock);
                                self->UpdateBusyState();
                            }
                        }};
}

Utils::Scope BusyLocks::MarkAsBusyWhileCovered()
{
    struct Hold
    {
        Utils::Scope Busy;
        std::unique_ptr<IUIBlock> FreeInput;
        Subscription Covering;
    };
    auto hold = std::make_unique<Hold>();
    // Taken at once, to cover the time before the first change of the blocking screens.
    hold->Busy = MarkAsBusy();
    hold->Covering = _ui.HasBlockingUIRoots().OnChange(
        [this, &hold = *hold](bool isCovered)
        {
            hold.Busy = isCovered ? MarkAsBusy() : Utils::Scope{};
            hold.FreeInput = isCovered ? nullptr : _uiBlocker.AddUIBlock(UIBlockType::None);
        });
    // The empty function only owns `hold`: dropping the scope ends the subscription and releases
    // whatever is still held.
    return Utils::Scope{[hold = std::move(hold)] {}};
}

bool BusyLocks::HasBusyLock(std::string_view id) const
{
    return std::ranges::find(_locks, id) != _locks.end();
}

void BusyLocks::UpdateBusyState()
{
    _isBusy.Set(!_locks.empty() || _ads.IsShowingAd());
}
}
