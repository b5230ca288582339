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

    // May be called only once. If `games` is null, a reward that unlocks a game looks the same for all games. If
    // `games` does not know the game, nothing is shown.
    Task<> Setup(const IRewardConfig* reward, const IGameInfoProvider* games, CancellationToken ct);

private:
    void ShowAmount(Node& icon, int amount);
    Task<> ShowGame(GameId game, const IGameInfoProvider& games, CancellationToken ct);

    Ref<Text> _label;
    // The looks of the different kinds of rewards. All of them are inactive in the template.
    Ref<Node> _premiumCurrency;
    Ref<Node> _boostTokens;
    Ref<Node> _missionRoadPoints; // may be null: stars then look like a chest
    Ref<Node> _chest;
    Ref<Node> _gameUnlock;
    Ref<Node> _gameIcon;
    Ref<ModelView> _hatContainer;
    Ref<ModelView> _avatarContainer;
};
}
