#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/Asset.h"

#include <optional>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// A reward that unlocks a game. `IGameUnlockingController::GetEffectiveUnlockFromConfig` tells whether the player gets
// a game or the fallback.
class IGameUnlockRewardConfig : public IRewardConfig
{
public:
    // Empty if the reward unlocks the next locked game, whichever that is.
    virtual std::optional<GameId> SpecificGame() const = 0;
    // The reward that the player gets if there is no game to unlock.
    virtual const IRewardConfig& Fallback() const = 0;
};

class GameUnlockRewardConfig : public IGameUnlockRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    std::optional<GameId> SpecificGame() const override;
    const IRewardConfig& Fallback() const override;

private:
    bool _isSpecificGame = false;
    GameId _gameId;
    Asset<IRewardConfig> _fallback;
};
}
