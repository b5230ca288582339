/*
 * Takes the player through a fixed sequence of lessons and purchases, each of which is passed over
 * if the record shows its item as unlocked. EarnAndUnlock is the usual step: it waits for the
 * money, then TutorializeUnlock points at the square and AwaitPurchase watches for the purchase.
 * Offices are followed by a free upgrade that the player has to take. Guides, blocks and
 * highlights are held by scope objects, so they end with the block of code that made them.
 */
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialController.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Flows.h"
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
constexpr ZoomTimes UnlockZoom{.Before = 0.05, .Stay = 1.5, .After = 0.5};
constexpr const char* BoostMovementSpeedButtonId = "RovivOvoduzeBoostButtonMV";
}

TutorialController::TutorialController(Services services) : _services(services) {}

Task<> TutorialController::TryShowTutorials(CancellationToken ct)
{
    // A restaurant that has this flag gets the boost lesson even if the rest of the tutorial is
    // finished. The later call in the sequence then returns early if the free tokens have been
    // received.
    if (IsUnlocked(DudodEvodavConsts::FirstCleaningFlagId))
    {
        co_await ShowBoostButtonTutorial(ct);
    }
    // The third table alone does not finish the tutorial; a burger box must have been sold too.
    // Until then the sequence runs again, passing over items that are already unlocked.
    if (!_services.Guide.Places() ||
        (IsUnlocked(DudodEvodavConsts::ThirdTableId) && _services.Record.Level().HasSoldBurgerBox))
    {
        co_return;
    }
    co_await ShowFirstUnlocks(ct);
    co_await _services.Lessons.ShowFirstSales(ct);
    co_await WaitForStars(ct);
    co_await ShowBoostButtonTutorial(ct);
    co_await EarnAndUnlock(DudodEvodavConsts::SecondTableId, "Create a table!", ct);
    co_await ShowOffices(ct);
    co_await EarnAndUnlock(DudodEvodavConsts::DriveThruCounterId, "Open Drive Thru!", ct);
    co_await EarnAndUnlock(DudodEvodavConsts::PackingTableId, "Create a Packaging table!", ct);
    co_await _services.Lessons.ShowPacking(ct);
    // The last goal stays on the screen while the player saves up for it.
    co_await TutorializeUnlock(
        {.Id = DudodEvodavConsts::ThirdTableId, .Text = "Keep growing your restaurant!!", .StaysUntilBought = true},
        ct);
}

bool TutorialController::IsUnlocked(std::string_view id) const
{
    return _services.Record.Level().IsUnlocked(id);
}

Task<> TutorialController::ShowFirstUnlocks(CancellationToken ct)
{
    // The starting money is just enough for the first items, so the player must collect all of it.
    if (!IsUnlocked(DudodEvodavConsts::CashierCounterId))
    {
        // Ends with this block, so it covers the collecting of the money and the purchase of the
        // entrance. TutorializeUnlock adds a block of its own for the later items.
        const auto noAds = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
        co_await _services.Lessons.ShowStartingMoney(ct);
        co_await TutorializeUnlock({DudodEvodavConsts::EntranceId, "Open your restaurant!"}, ct);
    }
    co_await TutorializeUnlock({DudodEvodavConsts::FirstTableId, "Create a table!"}, ct);
    co_await TutorializeUnlock({DudodEvodavConsts::FirstGrillId, "Create your grill!"}, ct);
    // True only if the counter was bought just now, so a player who already has it does not send
    // the report again.
    if (co_await TutorializeUnlock({DudodEvodavConsts::CashierCounterId, "Create counter to sell burgers!"}, ct))
    {
        _services.Analytics.SendFirstUnlockTutorialsShown();
    }
}

Task<> TutorialController::ShowOffices(CancellationToken ct)
{
    using Reports = RovivOvoduzeAnalyticsController;
    // The upgrade comes directly after the purchase, when this has just led the player to the
    // office.
    if (co_await EarnAndUnlock(DudodEvodavConsts::HROfficeId, "Open HR Office", ct))
    {
        co_await ShowFreeUpgrade({DudodEvodavConsts::HROfficeId, UpgradeTrack::EmployeeAmount, "Get first employee!",
                                  "FreeUpgradeButton", &Reports::ForcedStaffFreeUpgradeDone},
                                 ct);
    }
    if (co_await EarnAndUnlock(DudodEvodavConsts::UpgradeOfficeId, "Open Upgrade Office", ct))
    {
        co_await ShowFreeUpgrade({DudodEvodavConsts::UpgradeOfficeId, UpgradeTrack::CarryingCapacity,
                                  "Upgrade carrying capacity!", "FreeUpgradeButtonPlayer",
                                  &Reports::ForcedPlayerFreeUpgradeDone},
                                 ct);
    }
}

Task<> TutorialController::ShowBoostButtonTutorial(CancellationToken ct)
{
    const auto noAds = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    // The order matters: tokens are asked for only if none were received before, and without them
    // the lesson is not shown, since the player would have nothing to spend.
    if (_services.BoostTokens.HasReceivedFreeTutorialTokens() ||
        !co_await _services.BoostTokens.TryProvideFreeTutorialTokens(ct))
    {
        co_return;
    }
    _services.Overlay.SetForcedBoost(true);
    _services.Overlay.ShowBoosts();
    const auto highlight = HighlightElement(BoostMovementSpeedButtonId, ct);
    // Waits until a token is spent. The count is read after the free tokens were given: from 3, a
    // rise to 4 is ignored and a fall to 2 ends the wait. The highlight and the ad block last
    // until the method returns.
    co_await First(_services.BoostTokens.TokensCount(),
                   [before = _services.BoostTokens.TokensCount().Get()](int now) { return now < before; });
    _services.Overlay.SetForcedBoost(false);
    _services.Analytics.SendBoostButtonTutorial();
}

Task<bool> TutorialController::TutorializeUnlock(PurchaseGoal goal, CancellationToken ct)
{
    // Requires Places(), which TryShowTutorials has checked before the first step.
    Shared::WaypointGuideTarget* const target = _services.Guide.Places()->GetTutorialFor(goal.Id);
    if (IsUnlocked(goal.Id) || !target)
    {
        _services.Guide.HideText();
        co_return false;
    }
    auto noAds = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    // A purchase still being handled and a running milestone must finish first, so that text and
    // camera do not get mixed up with them.
    co_await WaitUntil([this] { return !_services.Payments.IsHandlingUpgradeOrUnlock(); });
    co_await WaitForStars(ct);
    _services.Guide.Say(goal.Text);
    const auto waypoint = _services.Guide.PointAt(*target);
    co_await _services.Guide.ZoomTo(target->GetNode(), UnlockZoom, ct);
    // Ended by hand, because waiting for the purchase may take long and ads need not be held back
    // for that time.
    noAds.End();

    co_await AwaitPurchase(goal, *target, ct);
    _services.Guide.HideText();
    // AwaitPurchase also returns when the money no longer suffices. That is not a completed step,
    // and EarnAndUnlock then starts saving again.
    if (!IsUnlocked(goal.Id))
    {
        co_return false;
    }
    _services.Analytics.UnlockTutorialCompleted(goal.Id);
    _services.Guide.TutorialStepCompleted();
    co_return true;
}

Task<> TutorialController::AwaitPurchase(PurchaseGoal goal, const Shared::WaypointGuideTarget& square,
                                         CancellationToken ct)
{
    if (goal.StaysUntilBought)
    {
        co_await WaitUntil([&] { return IsUnlocked(goal.Id); });
        co_return;
    }
    const auto isOver = [&] { return IsUnlocked(goal.Id) || !_services.Unlocks.CanPay(goal.Id); };
    // First waits for the player to step on the square, then for him to step off. If he can still
    // pay after that, he has only walked across, and the hint is shown. A purchase, or money spent
    // elsewhere, ends whichever wait is running.
    co_await WaitUntil([&] { return isOver() || _services.Guide.IsPlayerOn(square); });
    co_await WaitUntil([&] { return isOver() || !_services.Guide.IsPlayerOn(square); });
    if (!isOver())
    {
        _services.Guide.SayInstead("Stop on the square to buy!");
        co_await WaitUntil(isOver);
    }
}

Task<bool> TutorialController::EarnAndUnlock(std::string id, std::string text, CancellationToken ct)
{
    bool isTaught = false;
    // If the player has just enough money but buys something else on the way, TutorializeUnlock
    // returns false, CanPay is false and the loop goes back to earning. An item without a waypoint
    // does not loop while it can be paid for, because the condition asks for both: still locked
    // and too expensive.
    do
    {
        if (!IsUnlocked(id))
        {
            co_await WaitForMoneyForUnlock(id, ct);
        }
        isTaught = co_await TutorializeUnlock({id, text}, ct);
        // The player may have spent the money on something else on the way.
    } while (!IsUnlocked(id) && !_services.Unlocks.CanPay(id));
    co_return isTaught;
}

Task<> TutorialController::WaitForMoneyForUnlock(std::string id, CancellationToken ct)
{
    const auto isEarned = [&] { return IsUnlocked(id) || _services.Unlocks.CanPay(id); };
    const auto text = [&]
    { return fmt::format(R"(Sell burgers to get {}  <sprite name="Bill">)", _services.Unlocks.LeftToPay(id)); };
    if (!isEarned())
    {
        _services.Guide.Say(text());
        // The condition also refreshes the text each time it is checked, so the amount on the
        // screen follows LeftToPay. Meanwhile PointAtWork shows the player how to earn; the race
        // is over when either side finishes.
        co_await Race(WaitUntil(
                          [&]
                          {
                              _services.Guide.SayInstead(text());
                              return isEarned();
                          }),
                      std::bind_front(&WorkLessons::PointAtWork, &_services.Lessons));
    }
    _services.Guide.TutorialStepCompleted();
}

// Leads the player into the office, then lets him do nothing but take the upgrade. A level above 0
// counts as taken, so an upgrade that was already bought skips the lesson, as does a group that is
// not configured.
Task<> TutorialController::ShowFreeUpgrade(FreeUpgrade upgrade, CancellationToken ct)
{
    const UpgradeGroup group = GroupOf(upgrade.Track);
    const auto isOpen = [this, group] { return _services.Shop.IsUpgradeUIOpen(group); };
    const auto isTaken = [&] { return _services.Upgrades.State(upgrade.Track).Level.Get() > 0; };
    co_await WaitUntil([this] { return !_services.Payments.IsHandlingUpgradeOrUnlock(); });
    if (isTaken() || !_services.Upgrades.IsConfigured(group))
    {
        co_return;
    }

    _services.Guide.Say(upgrade.Instruction);
    // Time stands still while the player is led and chooses. The pause is lifted as soon as the
    // upgrade is taken, before the popup is closed.
    auto pause = _services.TimeScale.PauseForScope();
    // If the popup closes without the upgrade, the next round points at the office again. The
    // input block and the highlight belong to a single round, so the player can walk again by
    // then.
    while (!isTaken())
    {
        // The joystick does not work under an input block, so the block must wait until the player is in the room.
        {
            const auto waypoint = _services.Guide.PointAt(*_services.Guide.Places()->GetTutorialFor(upgrade.OfficeId));
            // The popup of the office comes from below.
            _services.Guide.MoveTextUp();
            co_await WaitUntil(isOpen);
        }
        const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
        const auto highlight = HighlightElement(upgrade.ButtonId, ct);
        co_await WaitUntil([&] { return isTaken() || !isOpen(); });
    }
    (_services.Analytics.*upgrade.Report)();
    _services.Guide.TutorialStepCompleted();
    pause.End();
    // Keeps the next step from starting behind the open popup.
    co_await WaitUntil([&] { return !isOpen(); });
}

// Returns once the milestones are no longer busy.
Task<> TutorialController::WaitForStars(CancellationToken ct)
{
    co_await First(_services.Milestones.IsBusy(), std::logical_not<>{});
}

Utils::Scope TutorialController::HighlightElement(const char* id, const CancellationToken& ct)
{
    // The highlight runs on its own. The caller must keep the returned scope in a variable, as a
    // discarded one would remove the highlight at once. Removal names no element.
    _services.Highlights.HighlightFromIds(ct, {id}).Forget();
    return Utils::Scope{[this] { _services.Highlights.RemoveHighlight(); }};
}
}
