#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarUIRoot.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"

#include <functional>

namespace Corvalenta::Application
{
COMPONENT(UniversalBottomMetaBarUIRoot, UIRoot, _rootObject, _emptyBar, _continueButton, _continuePlace, _progressMenu,
          _boostPassButton, _starPassButton, _missionsButton, _gamesButton, _gamesIcon, _progressButton, _progressIcon,
          _avatarsButton, _avatarsIcon, _rewardsButton, _rewardsIcon, _shopButton, _shopIcon, _selectedColor,
          _unselectedColor)

void UniversalBottomMetaBarUIRoot::Init()
{
    // The bar hides while a reward is shown. Its tabs would open their screens below the reward's, and its Continue
    // button would be taken for the reward's own.
    const auto unlessRewardIsShown = [this](const Stream<bool>& flag)
    {
        return CombineLatest([](bool isWanted, const std::set<int>& rewards) { return isWanted && rewards.empty(); },
                             flag, _rewardsOnTop);
    };
    _rootObject->ActiveWhile(unlessRewardIsShown(Handle().IsShown));
    _progressMenu->ActiveWhile(Handle().IsProgressPopupOpen);
    // The list of games has no way back of its own, and the back key opens it without the bar.
    const Stream<bool> canContinue = unlessRewardIsShown(AndLatest(
        NotLatest(_isGamePageShown), Handle().IsContinueEnabled, OrLatest(Handle().IsShown, Handle().IsSelectingGame)));
    _continueButton->GetNode().ActiveWhile(canContinue);
    _continuePlace->ActiveWhile(canContinue);
    // Without a bar below it, the Continue button would lie over the titles of the games' cards.
    _emptyBar->ActiveWhile(AndLatest(canContinue, NotLatest(Handle().IsShown)));
    // If the list of games opens above a reward, it covers the reward, and the bar may be shown again.
    Where(Handle().IsSelectingGame, std::identity{}).Subscribe(this, [this] { _rewardsOnTop.Set({}); });
    _continueButton->InteractableWhile(Handle().IsContinueEnabled);
    Handle().OpenedTab.Subscribe(this, &UniversalBottomMetaBarUIRoot::MarkTab);

    Connect(*_boostPassButton, &ICallbacks::BoostPassSelected);
    Connect(*_starPassButton, &ICallbacks::StarPassSelected);
    Connect(*_missionsButton, &ICallbacks::MissionsSelected);
    _continueButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.ContinueGamePressed(); });
    _gamesButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.GamesSelected(); });
    Connect(*_progressButton, &ICallbacks::ProgressionSelected);
    Connect(*_avatarsButton, &ICallbacks::AvatarSelected);
    Connect(*_rewardsButton, &ICallbacks::RewardsSelected);
    Connect(*_shopButton, &ICallbacks::StoreSelected);
}

void UniversalBottomMetaBarUIRoot::HandleQuery(const RewardShownQuery& query)
{
    std::set<int> rewards = _rewardsOnTop;
    if (query.IsShown)
    {
        rewards.insert(query.Id);
    }
    else
    {
        rewards.erase(query.Id);
    }
    _rewardsOnTop.Set(std::move(rewards));
}

void UniversalBottomMetaBarUIRoot::Connect(Button& button, Task<> (ICallbacks::*callback)(CancellationToken))
{
    button.Clicked.Subscribe(this, [this, callback] { (Handle().Callbacks.*callback)(DestructionToken()).Forget(); });
}

void UniversalBottomMetaBarUIRoot::MarkTab(const std::optional<BottomMetaBarState>& tab)
{
    if (!tab)
    {
        return;
    }
    // In the order of `BottomMetaBarState`.
    Image* const icons[] = {&*_gamesIcon, &*_progressIcon, &*_rewardsIcon, &*_avatarsIcon, &*_shopIcon};
    for (Image* const icon : icons)
    {
        icon->SetColor(icon == icons[static_cast<int>(*tab)] ? _selectedColor : _unselectedColor);
    }
}

bool UniversalBottomMetaBarUIRoot::HandleAndroidBackButton()
{
    Handle().Callbacks.AndroidBackButtonPressed();
    return true;
}
}
