/*
 * Stars are saved in the record first and then passed to the listeners one at a time, each awaited
 * before the next. `MilestoneController` is such a listener between `Initialize` and `Dispose`.
 */
#include "Games/RovivOvoduze/Scripts/Restaurant/MilestoneController.h"

#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

namespace Corvalenta::RovivOvoduze
{
UnlockStarsController::UnlockStarsController(RestaurantRecord& record) : _record(record) {}

Task<> UnlockStarsController::Give(int amount, std::string source, CancellationToken ct)
{
    _record.Apply(ProvideUnlockStars{amount});
    // Other code may register or unregister during an await, so the loop walks a copy whose
    // iterators stay valid.
    for (IUnlockStarsListener* listener : std::vector(_listeners))
    {
        co_await listener->UnlockStarsGiven(amount, source, ct);
    }
}

MilestoneController::MilestoneController(UnlockStarsController& stars, Shared::IUniversalMetaController& meta,
                                         TimeScaleController& timeScale)
    : _stars(stars), _meta(meta), _timeScale(timeScale)
{
}

void MilestoneController::Initialize()
{
    _stars.RegisterUnlockStarsGiven(*this);
}

void MilestoneController::Dispose()
{
    _stars.UnregisterUnlockStarsGiven(*this);
}

Task<> MilestoneController::UnlockStarsGiven(int amount, std::string source, CancellationToken ct)
{
    _isBusy.Set(true);
    // The scope resets the flag however the method ends, also by an exception. Scopes end in
    // reverse order, so the pause is lifted before the flag falls.
    const Utils::Scope busy{[this] { _isBusy.Set(false); }};
    _meta.GainStarPassPoints(amount, source, Shared::FromMiddleOfScreen, ct).Forget();
    const auto pause = _timeScale.PauseForScope();
    co_await _meta.HandleAnyPendingProcess(ct);
}
}
