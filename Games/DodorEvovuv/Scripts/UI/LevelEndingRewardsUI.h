#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
struct AnimationClip;
class ClipPlayer;
class Text;
}

namespace Corvalenta::DodorEvovuv
{
struct LevelEndRewardsUIPackage
{
    Ref<Text> LevelRewardAmountText;
    Ref<ClipPlayer> EndRewardsDirector;
    Ref<Node> InteractionBlocker; // stops touches while the panel is open
    Asset<AnimationClip> AppearTimeline;
    Asset<AnimationClip> RemoveTimeline;

    void Fields(FieldVisitor& visit);
};

// A panel that shows the two rewards of a level until the player claims them. It does not pay them. The game itself
// shows `LevelCompletedUIRoot` instead.
class LevelEndingRewardsUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Returns when the panel is visible.
    Task<> OpenEndRewards(int levelReward, int softCurrency, float openingDelay, CancellationToken ct = {});
    void ClaimEndRewards();

    // Raised with the level's reward and the soft currency.
    Event<int, int> OnClosed;

private:
    LevelEndRewardsUIPackage _package;
    Ref<Text> _softcurrencyRewardAmountText;

    int _levelRewardAmount = 0;
    int _softCurrencyAmount = 0;
};
}
