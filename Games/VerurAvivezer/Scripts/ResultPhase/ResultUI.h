#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleResult.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"

#include <functional>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
struct ResultUIValues
{
    static constexpr const char* Key = "VerurAvivezer/ResultUI";
    static constexpr bool IsBlocking = true;

    BattleResult Battle;
    std::vector<const TroopData*> Winners;
    ReadOnlyProperty<bool> IsAdAvailable;
    // Returns true if the advertisement was watched and the coins have been paid.
    std::function<Task<bool>(CancellationToken)> OnWatchAd;
};

// The result is true if the coins were doubled.
using ResultUIHandle = ScreenHandle<ResultUIValues, Application::UIHandleWithResult<bool>>;
}
