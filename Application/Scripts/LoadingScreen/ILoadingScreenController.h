#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IGameInfo;

enum class LoadingScreenType
{
    Primary = 0,     // start-up, and `EnforceLoadingScreen`
    Secondary = 1,   // between levels, and before a game without a preview
    GameSpecific = 2 // before a game, with its picture and title
};

// The cover that hides the world while something loads. It lies above ordinary screens, which are prepared below it.
class ILoadingScreenController
{
public:
    // Returns when the world is hidden. If `gameInfo` is null or the game has no preview, the cover has its secondary
    // look.
    virtual Task<> ShowLoadingScreenWithGameInfo(const IGameInfo* gameInfo, CancellationToken ct) = 0;
    virtual Task<> ShowLoadingScreen(LoadingScreenType type, CancellationToken ct) = 0;
    virtual Task<> HideLoadingScreen(CancellationToken ct) = 0;
    // Shows the cover at once, without a transition. Does nothing if the cover is visible, even if it is fading out.
    virtual void EnforceLoadingScreen() = 0;
    // Also true while the cover fades in or out.
    virtual bool IsShown() const = 0;

protected:
    ~ILoadingScreenController() = default;
};
}
