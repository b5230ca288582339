/*
 * Tells the scripted player which screen of the shell stands in its way and which buttons answer
 * it. `TopShellScreen` finds the screen that blocks the rest, and `HighlightedByGame` builds on
 * it. `FindKnownScreen` matches a key against a fixed table, whose buttons are listed by
 * preference.
 */
#include "Shared/Testing/ShellScreens.h"

#include "Application/Scripts/Ads/SDK/LocalAdPanel.h"
#include "Application/Scripts/Highlight/HighlightUI.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
// `_closeButton` stands last, so that a reward is claimed, where possible, before its screen is
// closed.
constexpr std::string_view Take[] = {
    "_claimButton",    "_sendHomeButton",   "_finalDiscardButton", "_preliminaryDiscardButton",
    "_continueButton", "_fullscreenButton", "_closeButton"};
constexpr std::string_view Decline[] = {"_declineNotificationButton", "_stayButton", "_currentGameButton",
                                        "_closeButton", "_noButton"};

// Keys are matched by substring and the first match wins, so a more specific part must stand above
// one that it contains. An entry with no buttons makes the player wait.
constexpr KnownScreen KnownScreens[] = {
    {"RewardUI", Take},
    {"RewardsUI", Take},
    {"RewardsPremiumUI", Take},
    {"CelebrationUI", Take},
    {"Application/Chest", Take},
    {"ChestSlotsFullConfirmationUI", Take},
    {"Application/BoostTokensFreeTutorialTokensUI", Take},
    {"Application/VersionConsolidationPopupUI", Take},
    {"Application/PregameUI", {}},
    {"UpsellPopupUI", Decline},
    {"PromotionPopupUI", Decline},
    {"Application/BoostPass/BoostPassPromoUIRoot", Decline},
    {"Application/AppRatingFlow", Decline},
    {"Application/NotificationPermissionsWindow", Decline},
};

// The swipe control belongs to the game, despite its key.
bool IsShellScreen(std::string_view key)
{
    return (key.starts_with("Application/") && key != "Application/SwipeUI") || key == "SettingsUI" ||
           key == "ChestSlotsFullConfirmationUI" || key.starts_with("UserConsent");
}
}

UIRootBase* TopShellScreen()
{
    for (const Canvas* canvas : UISystem::Current().Canvases() | std::views::reverse)
    {
        auto* const root = canvas->Get<UIRootBase>();
        // Canvases without a shown, blocking screen are skipped. The first blocking one from the
        // top decides, so a game's screen above one of the shell gives null.
        if (const UIHandle* const handle = root ? root->ShownHandle() : nullptr; handle && handle->IsBlockingLowerUI())
        {
            return IsShellScreen(handle->AddressableKey()) ? root : nullptr;
        }
    }
    return nullptr;
}

const Node* HighlightedByGame()
{
    const UIRootBase* const screen = TopShellScreen();
    const auto* const highlight = screen ? dynamic_cast<const HighlightUIHandle*>(screen->ShownHandle()) : nullptr;
    // `TopShellScreen` returns only roots with a shown handle, so the cast gets null only when
    // there is no screen. Just the first area counts, and it may be empty.
    if (!highlight || !highlight->IsShown.Get() || highlight->Areas->empty() || !highlight->Areas->front())
    {
        return nullptr;
    }
    const Node& area = highlight->Areas->front()->GetNode();
    return area.Name() == "_gameSelectionButton" ? nullptr : &area;
}

bool IsAdShown()
{
    return std::ranges::any_of(UISystem::Current().Canvases(),
                               [](const Canvas* canvas) { return canvas->Get<LocalAdPanel>() != nullptr; });
}

const KnownScreen* FindKnownScreen(std::string_view key)
{
    const auto* const known =
        std::ranges::find_if(KnownScreens, [&](const KnownScreen& screen) { return key.contains(screen.KeyPart); });
    return known != std::end(KnownScreens) ? known : nullptr;
}
}
