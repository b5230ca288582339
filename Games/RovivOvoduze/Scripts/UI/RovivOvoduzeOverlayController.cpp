/*
 * Opens the overlay of a run and answers its buttons. `OpenOverlayUI` hands the overlay the
 * controller's properties and the controller itself as the receiver of clicks, so later changes go
 * through the properties. The token of the run is stored there too, and the tasks that clicks
 * start depend on it.
 */
#include "Games/RovivOvoduze/Scripts/UI/RovivOvoduzeOverlayController.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/UI/SmallScreens.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Values/BreadCrumb.h"

#include <memory>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

RovivOvoduzeOverlayController::RovivOvoduzeOverlayController(RestaurantRecord& record, BoostsController& boosts,
                                                             IUIController& ui, IBoostTokensController& boostTokens,
                                                             ITimeController& time,
                                                             ITweenedIconsController& tweenedIcons,
                                                             Shared::IUniversalMetaController& meta)
    : _record(record),
      _boosts(boosts),
      _ui(ui),
      _boostTokens(boostTokens),
      _time(time),
      _tweenedIcons(tweenedIcons),
      _meta(meta)
{
}

Task<> RovivOvoduzeOverlayController::OpenOverlayUI(CancellationToken run)
{
    // Stored before the overlay is shown, because the click handlers get no token of their own.
    _run = run;
    const auto overlay = std::make_shared<RovivOvoduzeOverlayUIHandle>(RovivOvoduzeOverlayUIHandle::Content{
        _record.GameCurrency(), _isMapShown, _areBoostsShown, _isBoostForced, _boosts.CapacityBoosterDuration(),
        _boosts.SpeedBoosterDuration(), _offer, _tweenedIcons, _time, *this});
    // Not awaited: the display stays open for the whole run, and waiting for its end would hold up
    // the caller.
    _ui.ShowUI(overlay, run).Forget();
    // Restores the icon when the office was bought earlier. During play, `PadPayments::Unlock`
    // opens it at the purchase.
    if (_record.Level().IsUnlocked(DudodEvodavConsts::UpgradeOfficeId))
    {
        OpenMapIcon();
    }
    if (_boostTokens.HasReceivedFreeTutorialTokens())
    {
        ShowBoosts();
    }
    co_await overlay->WaitUntilShown(run);
}

void RovivOvoduzeOverlayController::OnMapButtonClick()
{
    _ui.ShowUI(std::make_shared<MapUIHandle>(), _run).Forget();
}

void RovivOvoduzeOverlayController::OnBoosterButtonClick(const std::string& boosterType)
{
    BuyBoost(boosterType, _run).Forget();
}

// `type` is a copy because the coroutine outlives the click, whose string may be gone after the
// first wait.
Task<> RovivOvoduzeOverlayController::BuyBoost(std::string type, CancellationToken ct)
{
    // One token is the price, and the boost starts only if it was really spent. The forced flag is
    // read at this moment.
    if (co_await _meta.TrySpendBoostTokens(1, {}, "sb_" + type, _isBoostForced.Get(), Shared::FromMiddleOfScreen, ct))
    {
        _boosts.OnBoosterUsed(type);
    }
}
}
