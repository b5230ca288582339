#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"
#include "Utils/Scope.h"

#include <string>
#include <string_view>

namespace Corvalenta::Application
{
class IBoostTokensController;
class IHighlightController;
class IInterstitialAdsController;
class IUIBlockerController;
}

namespace Corvalenta::Shared
{
class WaypointGuideTarget;
}

namespace Corvalenta::RovivOvoduze
{
class MilestoneController;
class PadPayments;
class RestaurantRecord;
class RovivOvoduzeOverlayController;
class TimeScaleController;
class TutorialGuide;
class UnlocksController;
class UpgradeController;
class UpgradeShopController;
class WorkLessons;

// Leads a new player from the starting money to the third table. It saves no progress of its own: each step looks at
// the saved restaurant to see whether it is still needed.
class TutorialController final : public Service
{
public:
    struct Services
    {
        TutorialGuide& Guide;
        WorkLessons& Lessons;
        RestaurantRecord& Record;
        UnlocksController& Unlocks;
        PadPayments& Payments;
        RovivOvoduzeAnalyticsController& Analytics;
        Application::IHighlightController& Highlights;
        UpgradeShopController& Shop;
        UpgradeController& Upgrades;
        TimeScaleController& TimeScale;
        Application::IBoostTokensController& BoostTokens;
        RovivOvoduzeOverlayController& Overlay;
        Application::IUIBlockerController& UIBlocker;
        MilestoneController& Milestones;
        Application::IInterstitialAdsController& Interstitials;
    };

    explicit TutorialController(Services services);

    Task<> TryShowTutorials(CancellationToken ct);

private:
    // An upgrade that the player must take, at no cost, on first entering an office.
    struct FreeUpgrade
    {
        const char* OfficeId;
        UpgradeTrack Track;
        const char* Instruction;
        const char* ButtonId;
        void (RovivOvoduzeAnalyticsController::*Report)();
    };

    // An item that the player is led to and told to buy.
    struct PurchaseGoal
    {
        std::string Id;
        std::string Text;
        // Keeps the goal on the screen even while the player has too little money for it.
        bool StaysUntilBought = false;
    };

    bool IsUnlocked(std::string_view id) const;
    Task<> ShowFirstUnlocks(CancellationToken ct);
    Task<> ShowOffices(CancellationToken ct);
    Task<> ShowBoostButtonTutorial(CancellationToken ct);
    // Leads the player to the item and waits until it has been bought. False if the item is unlocked already, has no
    // waypoint, or costs more than the player has.
    Task<bool> TutorializeUnlock(PurchaseGoal goal, CancellationToken ct);
    // Returns when the player has bought the item, or has too little money for a goal that does not stay. If the player
    // walks across the square without stopping, the text says to stop there.
    Task<> AwaitPurchase(PurchaseGoal goal, const Shared::WaypointGuideTarget& square, CancellationToken ct);
    // Waits until the player can pay for the item, and then leads him to it. True if that has made him buy it.
    Task<bool> EarnAndUnlock(std::string id, std::string text, CancellationToken ct);
    // Shows the amount that the item still costs, which does not take the wallet into account.
    Task<> WaitForMoneyForUnlock(std::string id, CancellationToken ct);
    Task<> ShowFreeUpgrade(FreeUpgrade upgrade, CancellationToken ct);
    Task<> WaitForStars(CancellationToken ct);
    // Highlights an element of the screen until the returned scope ends.
    Utils::Scope HighlightElement(const char* id, const CancellationToken& ct);

    Services _services;
};
}
