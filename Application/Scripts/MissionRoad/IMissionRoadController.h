#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <memory>
#include <string>

namespace Corvalenta::Application
{
class GameId;
class IMissionRoadStep;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

// The road of rewards that players know as the star pass. Stars from all games advance it.
class IMissionRoadController
{
public:
    // Raised with the amount of stars and the name of their source.
    virtual Event<int, std::string>& StarsGained() = 0;
    // The stars that have not been spent on a step yet.
    virtual const ReadOnlyProperty<int>& CurrentPointsAmount() const = 0;
    // The first step that is not complete, or the last step if all are. Null while no road is loaded.
    virtual const ReadOnlyProperty<std::shared_ptr<const IMissionRoadStep>>& CurrentStep() const = 0;
    virtual const ReadOnlyProperty<int>& ClaimableRewardsCount() const = 0;

    virtual const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const = 0;
    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;

    virtual Task<> Setup(CancellationToken ct) = 0;
    // `gameId` is the game that the player comes from, for analytics.
    virtual Task<> ShowMissionRoad(GameId gameId, CancellationToken ct) = 0;
    // Adds stars, and completes the steps that they pay for.
    virtual void GainPoints(int amount, const GameId& gameId, std::string source) = 0;
    virtual bool HasAnyClaimableGameUnlockReward() const = 0;

protected:
    ~IMissionRoadController() = default;
};
}
