/*
 * Finds the loading cover in the scenes at each request and passes the request on to it. The tasks
 * that show or hide it hold a block on input from their start, and a high frame rate target during
 * the transition; both are locals, so they last until the task ends. If there is no cover to be
 * found, a warning is logged and the request ends without an effect.
 */
#include "Application/Scripts/LoadingScreen/LoadingScreenController.h"

#include "Application/Scripts/LoadingScreen/LoadingScreenBehaviour.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta::Application
{
namespace
{
// Returns null and logs a warning if `search` finds no loading screen.
LoadingScreenBehaviour* FindLoadingScreen(Search search, std::string_view purpose)
{
    auto* const loadingScreen = FindInScenes<LoadingScreenBehaviour>(search);
    if (!loadingScreen)
    {
        LogWarning("Unable to find loading screen to {}.", purpose);
    }
    return loadingScreen;
}
}

Task<> LoadingScreenController::ShowLoadingScreenWithGameInfo(const IGameInfo* gameInfo, CancellationToken ct)
{
    // Taken before the picture loads, so that input is blocked during that wait as well.
    const auto blockedInput = _uiBlockerController.AddUIBlock(UIBlockType::Blocked);
    const Ref<LoadingScreenBehaviour> loadingScreen = FindLoadingScreen(Search::All, "show");
    if (!loadingScreen)
    {
        co_return;
    }
    const auto picture = gameInfo ? co_await gameInfo->LoadGameLoadingScreen(ct) : std::nullopt;
    if (!picture)
    {
        co_await ShowLoadingScreen(LoadingScreenType::Secondary, ct);
        co_return;
    }
    // Requested only once the picture is there, because the transition needs the high rate and the
    // loading does not.
    const auto fluent = _targetFrameRateController.AddTarget(FrameRate::High);
    // There is a picture only if gameInfo was not null, so it can be used here without another
    // check.
    co_await loadingScreen->PlayShowTransition(*picture, gameInfo->DisplayName(), LoadingScreenType::GameSpecific, ct);
}

Task<> LoadingScreenController::ShowLoadingScreen(LoadingScreenType type, CancellationToken ct)
{
    const auto blockedInput = _uiBlockerController.AddUIBlock(UIBlockType::Blocked);
    if (auto* const loadingScreen = FindLoadingScreen(Search::All, "show"))
    {
        const auto fluent = _targetFrameRateController.AddTarget(FrameRate::High);
        // The empty picture and title also replace those of an earlier game.
        co_await loadingScreen->PlayShowTransition({}, {}, type, ct);
    }
}

Task<> LoadingScreenController::HideLoadingScreen(CancellationToken ct)
{
    const auto blockedInput = _uiBlockerController.AddUIBlock(UIBlockType::Blocked);
    // A finished hide leaves the node inactive, so hiding again finds nothing and logs the
    // warning. Showing has to search for inactive covers too.
    if (auto* const loadingScreen = FindLoadingScreen(Search::Active, "hide"))
    {
        const auto fluent = _targetFrameRateController.AddTarget(FrameRate::High);
        co_await loadingScreen->PlayHideTransition(ct);
    }
}

void LoadingScreenController::EnforceLoadingScreen()
{
    if (auto* const loadingScreen = FindLoadingScreen(Search::All, "enforce"))
    {
        loadingScreen->Enforce();
    }
}

bool LoadingScreenController::IsShown() const
{
    return FindInScenes<LoadingScreenBehaviour>(Search::Active);
}
}
