/*
 * Picks the look of a reward tile by testing the reward's type, one kind after another, and the
 * first match wins. Kinds with an amount turn on an icon and fill the label, which stays empty for
 * the others. A game's picture and a model have to be loaded, so Setup returns the task for these,
 * whereas the other looks are complete when it returns.
 */
#include "Application/Scripts/Rewards/RewardTile.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/RewardModel.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::Application
{
COMPONENT(RewardTile, Component, _label, _premiumCurrency, _boostTokens, _missionRoadPoints, _chest, _gameUnlock,
          _gameIcon, _hatContainer, _avatarContainer)

Task<> RewardTile::Setup(const IRewardConfig* reward, const IGameInfoProvider* games, CancellationToken ct)
{
    _label->Set("");
    if (const auto* const gems = dynamic_cast<const IPremiumCurrencyRewardConfig*>(reward))
    {
        ShowAmount(*_premiumCurrency, gems->Amount());
    }
    else if (const auto* const tokens = dynamic_cast<const IBoostTokensRewardConfig*>(reward))
    {
        ShowAmount(*_boostTokens, tokens->Amount());
    }
    else if (const auto* const stars = dynamic_cast<const IMissionRoadPointsRewardConfig*>(reward);
             stars && _missionRoadPoints)
    {
        ShowAmount(*_missionRoadPoints, stars->Amount());
    }
    else if (const auto* const unlock = dynamic_cast<const IGameUnlockRewardConfig*>(reward))
    {
        if (games && unlock->SpecificGame())
        {
            return ShowGame(*unlock->SpecificGame(), *games, std::move(ct));
        }
        // Also used if the reward names no particular game.
        _gameUnlock->SetActive(true);
    }
    else if (const bool isAvatar = dynamic_cast<const IAvatarRewardConfig*>(reward) != nullptr;
             isAvatar || dynamic_cast<const IAvatarExtensionRewardConfig*>(reward))
    {
        ModelView& view = isAvatar ? *_avatarContainer : *_hatContainer;
        // Turned on before the load, so the container stays active even if no model comes.
        view.GetNode().SetActive(true);
        return ShowRewardModel(view, *reward, std::move(ct));
    }
    else
    {
        // Also reached with a null reward, since a dynamic_cast of null gives null.
        _chest->SetActive(true);
    }
    return {};
}

void RewardTile::ShowAmount(Node& icon, int amount)
{
    icon.SetActive(true);
    _label->Set(Utils::ToCompactNumber(amount));
}

Task<> RewardTile::ShowGame(GameId game, const IGameInfoProvider& games, CancellationToken ct)
{
    if (const IGameInfo* const info = games.GetGameInfo(game))
    {
        if (const std::optional<GamePicture> icon = co_await info->LoadGameIcon(ct); icon && *icon)
        {
            // The node is still inactive here, so the picture is in place before the tile shows
            // it.
            icon->KeepFor(Template<Node>{*icon}.Instantiate(*_gameIcon));
        }
        // Outside the check for a picture: without one, the node appears as the template has it.
        _gameIcon->SetActive(true);
    }
}
}
