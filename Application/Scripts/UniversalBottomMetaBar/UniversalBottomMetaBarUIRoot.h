#pragma once

#include "Application/Scripts/Rewards/RewardShownQuery.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarUIHandle.h"
#include "Engine/Math/Color.h"

#include <set>

namespace Corvalenta
{
class Button;
class Image;
}

namespace Corvalenta::Application
{
class UniversalBottomMetaBarUIRoot final : public UIRoot<UniversalBottomMetaBarUIHandle>,
                                           public IUIDirectQueryHandler<RewardShownQuery>,
                                           public IUIDirectQueryHandler<GamePageShownQuery>,
                                           public IUIDirectQueryHandler<ShowGameQuery>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const RewardShownQuery& query) override;
    void HandleQuery(const GamePageShownQuery& query) override { _isGamePageShown = query.IsShown; }
    void HandleQuery(const ShowGameQuery& query) override { Handle().Callbacks.GameSought(query.Game); }

protected:
    void Init() override;
    // The bar consumes the back key, so that no screen below receives it.
    bool HandleAndroidBackButton() override;

private:
    using ICallbacks = UniversalBottomMetaBarUIHandle::ICallbacks;

    void Connect(Button& button, Task<> (ICallbacks::*callback)(CancellationToken));
    void MarkTab(const std::optional<BottomMetaBarState>& tab);

    Ref<Node> _rootObject;
    Ref<Button> _continueButton;
    Ref<Node> _emptyBar;      // lies below the Continue button while there are no tabs
    Ref<Node> _continuePlace; // the room that the tabs leave for the Continue button
    Ref<Node> _progressMenu;
    Ref<Button> _boostPassButton;
    Ref<Button> _starPassButton;
    Ref<Button> _missionsButton;
    Ref<Button> _gamesButton;
    Ref<Image> _gamesIcon;
    Ref<Button> _progressButton;
    Ref<Image> _progressIcon;
    Ref<Button> _avatarsButton;
    Ref<Image> _avatarsIcon;
    Ref<Button> _rewardsButton;
    Ref<Image> _rewardsIcon;
    Ref<Button> _shopButton;
    Ref<Image> _shopIcon;
    Color _selectedColor;
    Color _unselectedColor;

    Property<std::set<int>> _rewardsOnTop; // the ids of the shown rewards that the list of games does not cover
    Property<bool> _isGamePageShown{false};
};
}
