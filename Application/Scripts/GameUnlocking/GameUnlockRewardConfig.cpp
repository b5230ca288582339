#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
// Stands for a missing fallback. No feature handles this kind of reward, so the player gets nothing.
class NoReward final : public IRewardConfig
{
};
}

FIELDS(GameUnlockRewardConfig, _isSpecificGame, _gameId, _fallback)
REGISTER(GameUnlockRewardConfig)

std::optional<GameId> GameUnlockRewardConfig::SpecificGame() const
{
    return _isSpecificGame ? std::optional(_gameId) : std::nullopt;
}

const IRewardConfig& GameUnlockRewardConfig::Fallback() const
{
    static const NoReward nothing;
    return _fallback ? *_fallback : nothing;
}
}
