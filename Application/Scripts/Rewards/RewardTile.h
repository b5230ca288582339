#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ModelView;
class Text;
}

namespace Corvalenta::Application
{
class GameId;
class IGameInfoProvider;
class IRewardConfig;

// Shows what a reward is: "Application/RewardTile", which fills its parent. Kinds without a look of their own are
// drawn as a chest.
class RewardTile final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Once. Without `games` every game looks alike; with them, one that they do not know shows nothing.
    Task<> Setup(const IRewardConfig* reward, const IGameInfoProvider* games, CancellationToken ct);

private:
    void ShowAmount(Node& icon, int amount);
    Task<> ShowGame(GameId game, const IGameInfoProvider& games, CancellationToken ct);

    Ref<Text> _label;
    // All are inactive in the template.
    Ref<Node> _premiumCurrency;
    Ref<Node> _boostTokens;
    Ref<Node> _missionRoadPoints; // null: stars have no look of their own
    Ref<Node> _chest;
    Ref<Node> _gameUnlock;
    Ref<Node> _gameIcon;
    Ref<ModelView> _hatContainer;
    Ref<ModelView> _avatarContainer;
};
}
