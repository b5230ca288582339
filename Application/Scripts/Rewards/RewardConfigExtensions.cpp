/*
 * Turns a reward into a short label, and tells whether it changes how the avatar looks. Both work
 * by testing the configuration against the interfaces of the known kinds. For the label the first
 * match wins, so a reward with several of these interfaces gets the label of the earliest test.
 */
#include "Application/Scripts/Rewards/RewardConfigExtensions.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/ChestReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"

#include <fmt/format.h>

namespace Corvalenta::Application
{
std::string ToInspectorString(const IRewardConfig* config)
{
    // A `dynamic_cast` of a null pointer gives null, so a null `config` fails each test and
    // reaches the last line without a check up here.
    if (const auto* const tokens = dynamic_cast<const IBoostTokensRewardConfig*>(config))
    {
        return fmt::format("{} BT", tokens->Amount());
    }
    if (dynamic_cast<const IChestRewardConfig*>(config))
    {
        return "Chest";
    }
    if (const auto* const gems = dynamic_cast<const IPremiumCurrencyRewardConfig*>(config))
    {
        return fmt::format("{} PC", gems->Amount());
    }
    if (const auto* const unlock = dynamic_cast<const IGameUnlockRewardConfig*>(config))
    {
        const std::optional<GameId> game = unlock->SpecificGame();
        // Without a specific game the label is "Next Game". An id whose value is missing gives
        // "Game ()".
        return game ? fmt::format("Game ({})", game->Value().value_or("")) : "Next Game";
    }
    if (dynamic_cast<const IAvatarExtensionRewardConfig*>(config))
    {
        return "Hat";
    }
    if (dynamic_cast<const IAvatarRewardConfig*>(config))
    {
        return "Avatar";
    }
    if (const auto* const stars = dynamic_cast<const IMissionRoadPointsRewardConfig*>(config))
    {
        return fmt::format("{} Stars", stars->Amount());
    }
    return config ? "?" : "NULL";
}

bool IsLook(const IRewardConfig& config)
{
    // The casts are made on pointers because a failed cast to a reference would throw instead of
    // giving null.
    return dynamic_cast<const IAvatarRewardConfig*>(&config) ||
           dynamic_cast<const IAvatarExtensionRewardConfig*>(&config);
}
}
