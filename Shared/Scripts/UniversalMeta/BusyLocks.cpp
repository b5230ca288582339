#include "Shared/Scripts/UniversalMeta/BusyLocks.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Engine/Core/Ref.h"

#include <algorithm>

namespace Corvalenta::Shared
{
void BusyLocks::Initialize()
{
    _ads.IsShowingAd().Subscribe(this, &BusyLocks::UpdateBusyState);
}

Utils::Scope BusyLocks::MarkAsBusy(std::string_view id)
{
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

bool BusyLocks::HasBusyLock(std::string_view id) const
{
    return std::ranges::find(_locks, id) != _locks.end();
}

void BusyLocks::UpdateBusyState()
{
    _isBusy.Set(!_locks.empty() || _ads.IsShowingAd());
}
}
