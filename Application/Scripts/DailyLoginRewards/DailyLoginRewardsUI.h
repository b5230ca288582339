#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Content/Template.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class DailyLoginRewardContainerBehavior;
class IGameInfoProvider;
class IGameUnlockRewardConfig;
class IRewardConfig;
class PeriodicalPunchScaleUITween;

// The calendar of daily rewards. It gives nothing to the player: all its buttons only close it.
class DailyLoginRewardsUIHandle final : public UIHandle
{
public:
    DailyLoginRewardsUIHandle(std::vector<const IRewardConfig*> rewards, int currentClaimableIndex,
                              const IGameInfoProvider& gameInfoProvider)
        : Rewards(std::move(rewards)), CurrentClaimableIndex(currentClaimableIndex), GameInfoProvider(gameInfoProvider)
    {
    }

    std::string_view AddressableKey() const override { return "Application/DailyLoginRewardsUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::vector<const IRewardConfig*> Rewards;
    // The index of the next reward to claim, from 0. It is -1 if there is none.
    const int CurrentClaimableIndex;
    const IGameInfoProvider& GameInfoProvider;
    // Set if the player gets no reward after closing the calendar: tells when the next one comes. The calendar's texts
    // promise no claim then.
    std::optional<std::string> Outlook;
};

class DailyLoginRewardsUIRoot final : public UIRoot<DailyLoginRewardsUIHandle>,
                                      public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    void AddDay(const IRewardConfig& reward, int index);
    void ShowGame(const IGameUnlockRewardConfig& reward, bool isToday);

    Ref<Button> _closeButton;
    Ref<Button> _claimButton;
    Ref<Text> _claimLabel;
    Ref<Text> _hint;
    Ref<Button> _fullscreenButton;
    Ref<Node> _rewardParent;
    Ref<Node> _finalDayRewardParent;
    Template<DailyLoginRewardContainerBehavior> _rewardContainer;

    // A reward that unlocks a game is shown here, and not on a day's tile.
    Ref<Node> _gameRewardContainer;
    Ref<Button> _gameRewardButton;
    Ref<Node> _gameBanner;
    Ref<Node> _unclaimableBanner;
    Ref<Node> _claimableBanner;
    Ref<Text> _claimableLabel;
    Ref<Node> _claimableRim;
    Ref<PeriodicalPunchScaleUITween> _gameRewardUITween;

    Ref<Button> _claimableRewardContainerButton;
};
}
