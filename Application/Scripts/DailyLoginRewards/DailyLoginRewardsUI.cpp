/*
 * Builds the calendar of daily rewards from its handle and waits for the click that closes it.
 * Init walks the rewards once, in order: a game unlock goes to the one shared game panel, while
 * another reward gets a tile made from the template. Whichever of them is today's leaves its
 * button in a shared field, and Idle adds that button to those it waits for, so Init must run
 * first.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsUI.h"

#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardContainerBehavior.h"
#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/UI/Utils/DecorativeTweens.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

#include <typeinfo>

namespace Corvalenta::Application
{
namespace
{
constexpr int FinalIndex = 6; // the last day of a week, which has a larger place of its own
constexpr const char* NextGift = "NEXT";
}

COMPONENT(DailyLoginRewardsUIRoot, UIRoot, _closeButton, _claimButton, _claimLabel, _hint, _fullscreenButton,
          _rewardParent, _finalDayRewardParent, _rewardContainer, _gameRewardContainer, _gameRewardButton, _gameBanner,
          _unclaimableBanner, _claimableBanner, _claimableLabel, _claimableRim, _gameRewardUITween)

void DailyLoginRewardsUIRoot::Init()
{
    if (Handle().Outlook)
    {
        _hint->Set(*Handle().Outlook);
        _claimLabel->Set("OK");
        _claimableLabel->Set(NextGift);
    }
    // Both places start hidden, and a reward that needs one turns it on. With six rewards or
    // fewer, the final day's place stays hidden.
    _gameRewardContainer->SetActive(false);
    _finalDayRewardParent->SetActive(false);
    for (int index = 0; const IRewardConfig* reward : Handle().Rewards)
    {
        if (const auto* const game = dynamic_cast<const IGameUnlockRewardConfig*>(reward))
        {
            // The game takes the place of its day, so that the week has no gap.
            if (index < FinalIndex)
            {
                _gameRewardContainer->SetParent(&*_rewardParent, /*keepsWorldPose=*/false);
            }
            ShowGame(*game, index == Handle().CurrentClaimableIndex);
        }
        else
        {
            AddDay(*reward, index);
        }
        ++index;
    }
}

// The tile's state comes from comparing its index with today's: with today at 2, tiles 0 and 1 are
// claimed, 2 is claimable and 3 is not yet. If today is -1, each tile is not claimable.
void DailyLoginRewardsUIRoot::AddDay(const IRewardConfig& reward, int index)
{
    using enum DailyLoginRewardContainerBehavior::ClaimState;
    const int today = Handle().CurrentClaimableIndex;
    Node& parent = index == FinalIndex ? *_finalDayRewardParent : *_rewardParent;
    parent.SetActive(true);
    DailyLoginRewardContainerBehavior& day = _rewardContainer.Instantiate(parent);
    day.GetNode().SetName(fmt::format("Day{}", index + 1));
    // Setup fails for a kind of reward that it can't show. The tile exists by then, so it is
    // removed again, and its button is not kept.
    if (!day.Setup(reward, index, index < today ? Claimed : index == today ? Claimable : NotClaimable))
    {
        LogError("Reward config type not supported: {}", Corvalenta::Detail::ReadableTypeName(typeid(reward)));
        Destroy(day.GetNode());
    }
    else if (index == today)
    {
        _claimableRewardContainerButton = day.GetButton();
        if (Handle().Outlook)
        {
            day.GetClaimableLabel().Set(NextGift);
        }
    }
}

void DailyLoginRewardsUIRoot::ShowGame(const IGameUnlockRewardConfig& reward, bool isToday)
{
    _gameRewardContainer->SetActive(true);
    const std::optional<GameId> id = reward.SpecificGame();
    // Without a specific game, or with one that the provider doesn't find, the panel still appears
    // but no picture is requested for it.
    if (const IGameInfo* const game = id ? Handle().GameInfoProvider.GetGameInfo(*id) : nullptr)
    {
        ShowGameBanner(*_gameBanner, *game, DestructionToken()).Forget();
    }
    if (isToday)
    {
        _claimableRewardContainerButton = _gameRewardButton;
        _gameRewardButton->SetInteractable(true);
        _unclaimableBanner->SetActive(false);
        _claimableBanner->SetActive(true);
        _claimableRim->SetActive(true);
        _gameRewardUITween->SetEnabled(true);
    }
}

Task<> DailyLoginRewardsUIRoot::Idle(CancellationToken ct)
{
    std::vector<Ref<Button>> buttons{_closeButton, _claimButton, _fullscreenButton};
    // Not set if there is no reward for today or if its tile failed. The other three buttons can
    // still close the calendar.
    if (_claimableRewardContainerButton)
    {
        buttons.push_back(_claimableRewardContainerButton);
    }
    co_await FirstClick(std::move(buttons));
}

void DailyLoginRewardsUIRoot::HandleQuery(const CloseTabUIs& query)
{
    // Goes through the button, so that Idle ends just as it does when the player closes the
    // calendar.
    _closeButton->Click();
}
}
