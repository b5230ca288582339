#pragma once

#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"

namespace Corvalenta::Application
{
class IUniversalBottomMetaBarAnalyticsController
{
public:
    virtual void ShowingGameSelectionFirstTime(const GameId& gameId) = 0;
    virtual void FirstGameSelectionResult(const GameId& gameId, const std::optional<GameId>& result) = 0;
    // `gameId` is the game that was played before, and `result` the one that the player has chosen.
    virtual void GameSelected(const std::optional<GameId>& gameId, const std::optional<GameId>& result) = 0;
    virtual void TabSelected(BottomMetaBarState state) = 0;
    virtual void ProgressSubMenuSelected(std::optional<ProgressSubMenu> tab) = 0;

protected:
    ~IUniversalBottomMetaBarAnalyticsController() = default;
};
}
