#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialController.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/MilestoneController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialEngine.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialGuide.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/WorkLessons.h"
#include "Games/RovivOvoduze/Scripts/UI/RovivOvoduzeOverlayController.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/PadPayments.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeShopController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

#include <fmt/format.h>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
constexpr ZoomTimes UnlockZoom{0.05, 1.5, 0.5};
constexpr int CostWithoutTable = 10;
constexpr const char* BoostMovementSpeedButtonId = "RovivOvoduzeBoostButtonMV";
}

TutorialController::TutorialController(TutorialGuide& guide, WorkLessons& lessons, RestaurantRecord& record,
                                       UnlocksController& unlocks, PadPayments& payments,
                                       MilestoneController& milestones, UpgradeShopController& shop,
                                       UpgradeController& upgrades, TimeScaleController& timeScale,
                                       RovivOvoduzeOverlayController& overlay, IBoostTokensController& boostTokens,
                                       IHighlightController& highlights, IUIBlockerController& uiBlocker,
                                       IInterstitialAdsController& interstitials,
                                       RovivOvoduzeAnalyticsController& analytics)
    : _guide(guide),
      _lessons(lessons),
      _record(record),
      _unlocks(unlocks),
      _payments(payments),
      _milestones(milestones),
      _shop(shop),
      _upgrades(upgrades),
      _timeScale(timeScale),
      _overlay(overlay),
      _boostTokens(boostTokens),
      _highlights(highlights),
      _uiBlocker(uiBlocker),
      _interstitials(interstitials),
      _analytics(analytics)
{
}

Task<> TutorialController::TryShowTutorials(CancellationToken ct)
{
    if (IsUnlocked(DudodEvodavConsts::FirstCleaningFlagId))
    {
        co_await ShowBoostButtonTutorial(ct);
    }
    if (!_guide.Places() || (IsUnlocked(DudodEvodavConsts::ThirdTableId) && _record.Level().HasSoldBurgerBox))
    {
        co_return;
    }
    co_await ShowFirstUnlocks(ct);
    co_await ShowFirstSales(ct);
    co_await WaitForStars(ct);
    co_await ShowBoostButtonTutorial(ct);
    co_await EarnAndUnlock(DudodEvodavConsts::SecondTableId, "Create a table!", ct);
    co_await ShowOffices(ct);
    co_await EarnAndUnlock(DudodEvodavConsts::DriveThruCounterId, "Open Drive Thru!", ct);
    co_await EarnAndUnlock(DudodEvodavConsts::PackingTableId, "Create a Packaging table!", ct);
    if (!_record.Level().HasSoldBurgerBox)
    {
        co_await _lessons.ShowPacking(ct);
    }
    co_await TutorializeUnlock(DudodEvodavConsts::ThirdTableId, "Keep growing your restaurant!!", ct);
}

bool TutorialController::IsUnlocked(std::string_view id) const
{
    return _record.Level().IsUnlocked(id);
}

Task<> TutorialController::ShowFirstUnlocks(CancellationToken ct)
{
    if (!IsUnlocked(DudodEvodavConsts::EntranceId))
    {
        const auto noAds = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
        co_await _lessons.ShowStartingMoney(ct);
        co_await TutorializeUnlock(DudodEvodavConsts::EntranceId, "Open your restaurant!", ct);
    }
    co_await TutorializeUnlock(DudodEvodavConsts::FirstTableId, "Create a table!", ct);
    co_await TutorializeUnlock(DudodEvodavConsts::FirstGrillId, "Create your grill!", ct);
    if (co_await TutorializeUnlock(DudodEvodavConsts::CashierCounterId, "Create counter to sell burgers!", ct))
    {
        _analytics.SendFirstUnlockTutorialsShown();
    }
}

Task<> TutorialController::ShowFirstSales(CancellationToken ct)
{
    const auto hasCashier = [this]
    { return _record.Level().IsHigherThanLevel(DudodEvodavConsts::CashierCounterId, 1); };
    if (!IsUnlocked(DudodEvodavConsts::FirstCleaningFlagId))
    {
        co_await _lessons.ShowGameBasics(1, ct);
        co_await _lessons.ShowCleaning(ct);
    }
    if (!hasCashier())
    {
        co_await _lessons.ShowHireCashier(ct);
    }
    if (!hasCashier())
    {
        co_await _lessons.ShowGameBasics(2, ct);
    }
}

Task<> TutorialController::ShowOffices(CancellationToken ct)
{
    using Reports = RovivOvoduzeAnalyticsController;
    if (co_await EarnAndUnlock(DudodEvodavConsts::HROfficeId, "Open HR Office", ct))
    {
        co_await ShowFreeUpgrade({UpgradeTrack::EmployeeAmount, "Get first employee!", "FreeUpgradeButton",
                                  &Reports::ForcedStaffFreeUpgradeDone},
                                 ct);
    }
    if (co_await EarnAndUnlock(DudodEvodavConsts::UpgradeOfficeId, "Open Upgrade Office", ct))
    {
        co_await ShowFreeUpgrade({UpgradeTrack::CarryingCapacity, "Upgrade carrying capacity!",
                                  "FreeUpgradeButtonPlayer", &Reports::ForcedPlayerFreeUpgradeDone},
                                 ct);
    }
}

Task<> TutorialController::ShowBoostButtonTutorial(CancellationToken ct)
{
    const auto noAds = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    if (_boostTokens.HasReceivedFreeTutorialTokens() || !co_await _boostTokens.TryProvideFreeTutorialTokens(ct))
    {
        co_return;
    }
    _overlay.SetForcedBoost(true);
    _overlay.ShowBoosts();
    const auto highlight = HighlightElement(BoostMovementSpeedButtonId, ct);
    co_await First(_boostTokens.TokensCount(),
                   [before = _boostTokens.TokensCount().Get()](int now) { return now < before; });
    _overlay.SetForcedBoost(false);
    _analytics.SendBoostButtonTutorial();
}

Task<bool> TutorialController::TutorializeUnlock(std::string id, std::string text, CancellationToken ct)
{
    Shared::WaypointGuideTarget* const target = _guide.Places()->GetTutorialFor(id);
    if (IsUnlocked(id) || !target)
    {
        _guide.HideText();
        co_return false;
    }
    auto noAds = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    co_await WaitUntil([this] { return !_payments.IsHandlingUpgradeOrUnlock(); });
    co_await WaitForStars(ct);
    _guide.Say(std::move(text));
    const auto waypoint = _guide.PointAt(*target);
    co_await _guide.ZoomTo(target->GetNode(), UnlockZoom, ct);
    noAds.End();

    co_await WaitUntil([&] { return IsUnlocked(id); });
    _guide.HideText();
    _analytics.UnlockTutorialCompleted(id);
    _guide.TutorialStepCompleted();
    co_return true;
}

Task<bool> TutorialController::EarnAndUnlock(std::string id, std::string text, CancellationToken ct)
{
    if (!IsUnlocked(id))
    {
        co_await WaitForMoneyForUnlock(id, ct);
    }
    co_return co_await TutorializeUnlock(std::move(id), std::move(text), ct);
}

Task<> TutorialController::WaitForMoneyForUnlock(std::string id, CancellationToken ct)
{
    const int required =
        (_unlocks.Costs() ? _unlocks.Costs()->NextCostFor(id, 0) : std::nullopt).value_or(CostWithoutTable);
    co_await WaitUntil(
        [&]
        {
            // A pad that has been filled meanwhile counts from 0 again.
            const int left = IsUnlocked(id) ? 0 : required - _record.Level().SpentOn(id);
            _guide.Say(fmt::format(R"(Sell burgers to get {}  <sprite name="Bill">)", left));
            return _record.GameCurrency().Get() >= left;
        });
    _guide.TutorialStepCompleted();
}

Task<> TutorialController::ShowFreeUpgrade(FreeUpgrade upgrade, CancellationToken ct)
{
    const UpgradeGroup group = GroupOf(upgrade.Track);
    const auto isOpen = [this, group] { return _shop.IsUpgradeUIOpen(group); };
    const auto isTaken = [&] { return _upgrades.State(upgrade.Track).Level.Get() > 0; };
    co_await WaitUntil([this] { return !_payments.IsHandlingUpgradeOrUnlock(); });
    if (isTaken() || !_upgrades.IsConfigured(group))
    {
        co_return;
    }

    _guide.Say(upgrade.Instruction);
    auto pause = _timeScale.PauseForScope();
    while (!isTaken())
    {
        // The joystick is dead under a block, so he must be in the room before there is one.
        co_await WaitUntil(isOpen);
        const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
        const auto highlight = HighlightElement(upgrade.ButtonId, ct);
        co_await WaitUntil([&] { return isTaken() || !isOpen(); });
    }
    (_analytics.*upgrade.Report)();
    _guide.TutorialStepCompleted();
    pause.End();
    co_await WaitUntil([&] { return !isOpen(); });
}

Task<> TutorialController::WaitForStars(CancellationToken ct)
{
    co_await First(_milestones.IsBusy(), std::logical_not<>{});
}

Utils::Scope TutorialController::HighlightElement(const char* id, const CancellationToken& ct)
{
    _highlights.HighlightFromIds(ct, {id}).Forget();
    return Utils::Scope{[this] { _highlights.RemoveHighlight(); }};
}
}
