#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IGameInfo;

enum class LoadingScreenType
{
    Primary = 0,     // start-up
    Secondary = 1,   // between levels, and where a game has no picture
    GameSpecific = 2 // before a game, with its picture and title
};

// The cover that hides the world while something loads. It lies above ordinary screens, which are prepared below it.
class ILoadingScreenController
{
public:
    // Done when the world is hidden. Null shows the secondary look.
    virtual Task<> ShowLoadingScreenWithGameInfo(const IGameInfo* gameInfo, CancellationToken ct) = 0;
    virtual Task<> ShowLoadingScreen(LoadingScreenType type, CancellationToken ct) = 0;
    virtual Task<> HideLoadingScreen(CancellationToken ct) = 0;
    // The world is hidden when this returns.
    virtual void EnforceLoadingScreen() = 0;
    // Also while it comes or goes.
    virtual bool IsShown() const = 0;

protected:
    ~ILoadingScreenController() = default;
};
}
