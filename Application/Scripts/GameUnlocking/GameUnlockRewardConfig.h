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
// A game as a reward. `IGameUnlockingController::GetEffectiveUnlockFromConfig` says what it will really give.
class IGameUnlockRewardConfig : public IRewardConfig
{
public:
    // Empty: the next one that is locked.
    virtual std::optional<GameId> SpecificGame() const = 0;
    // Paid where there is no game to unlock.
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
