/*
 * Shows the list of games in the portal and reports the player's actions through the callbacks of
 * the handle. `Init` builds one entry for each game that the shell knows, available games first,
 * and scrolls to a new one. Only available games get a listener for selection. `Idle` then asks
 * for the highlight, if there is an entry for it, and waits for the close button.
 */
#include "Games/Home/Scripts/Portal/PortalItemUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Effects.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>

namespace Corvalenta::Home
{
namespace
{
// One game in the list.
class GameSelectionItemBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<Application::GameId> GameSelect;

    void Setup(std::optional<int> unlockLevelNumber, std::string gameTitle, bool isActive, bool isNew,
               const Application::IGameInfo& gameInfo)
    {
        // Captures `gameInfo` by reference, so the info must live as long as the entry can be
        // clicked.
        _button->Clicked.Subscribe(this, [this, &gameInfo] { GameSelect.Raise(gameInfo.GetGameId()); });
        _gameTitle->Set(std::move(gameTitle));
        _button->SetInteractable(isActive);
        _levelUnlockContent->SetActive(!isActive);
        _bannerImage->SetTint(isActive ? Color::White : _bannerImageDisabledColor);
        // Without a level, both texts keep what the prefab contains.
        if (unlockLevelNumber)
        {
            _unlockLevel->Set(*unlockLevelNumber);
            _unlockText->Set(fmt::format("Reach Lv.{0} to Unlock", *unlockLevelNumber));
        }
        _scaleTweenComponent->SetEnabled(isNew);
        _newMarker->SetActive(isNew);
        _newRim->SetActive(isNew);
        // Runs in the background under the entry's destruction token, so that it is cancelled when
        // the entry goes away.
        Application::ShowGameBanner(_bannerImage->GetNode(), gameInfo, DestructionToken()).Forget();
    }

    std::vector<Ref<UIElement>> HighlightRects() const { return {_button->Get<UIElement>()}; }

private:
    Ref<Button> _button;
    Ref<Text> _gameTitle;
    Ref<UIGroup> _bannerImage;
    Color _bannerImageDisabledColor;
    Ref<Node> _newMarker;
    Ref<Node> _newRim;
    Ref<Node> _levelUnlockContent;
    Ref<Text> _unlockLevel;
    Ref<Text> _unlockText;
    Ref<Pulse> _scaleTweenComponent;
};

class PortalItemUIRoot final : public Application::UIRoot<PortalItemUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    // Null if the shell does not have this game.
    GameSelectionItemBehavior* AddEntry(const PortalUIGameData& game);

    Ref<Button> _closeButton;
    Ref<ScrollView> _scrollRect;
    Template<GameSelectionItemBehavior> _entryPrefab;

    // Stays null if the highlighted game is locked or has no entry.
    Ref<GameSelectionItemBehavior> _instanceToHighlight;
};

COMPONENT(GameSelectionItemBehavior, Component, _button, _gameTitle, _bannerImage, _bannerImageDisabledColor,
          _newMarker, _newRim, _levelUnlockContent, _unlockLevel, _unlockText, _scaleTweenComponent)
COMPONENT(PortalItemUIRoot, UIRoot, _closeButton, _scrollRect, _entryPrefab)

void PortalItemUIRoot::Init()
{
    _scrollRect->SetAxes(/*isHorizontal=*/false, Handle().IsScrollingEnabled());
    _closeButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnCloseButton(); });

    // A copy, because the partition below reorders it and the handle's list should keep its order.
    std::vector<PortalUIGameData> games = Handle().GameUnlocks;
    // Stable, so the given order survives within both groups: with A and C locked, A, B, C, D
    // becomes B, D, A, C.
    std::ranges::stable_partition(games, &PortalUIGameData::IsAvailable);
    const GameSelectionItemBehavior* lastNew = nullptr;
    for (const PortalUIGameData& game : games)
    {
        if (auto* const entry = AddEntry(game); entry && game.IsAvailable)
        {
            entry->GameSelect.Subscribe(this, [this](const Application::GameId& id)
                                        { Handle().Callbacks.OnEnterButton(id); });
            // Ends up as the last new game in display order. Locked games do not count, even if
            // they are marked as new.
            lastNew = game.IsNew ? entry : lastNew;
            if (Handle().HighlightedGameId == game.Game)
            {
                _instanceToHighlight = entry;
            }
        }
    }
    if (lastNew)
    {
        const Node& entry = lastNew->GetNode();
        Get<UIElement>()->LayoutNow();
        // The first entry gives 1, and later ones give less: index 3 of 8 children gives 1 - 3/8 =
        // 0.625. The layout is brought up to date first, so that the position applies to the
        // entries just added.
        _scrollRect->SetVerticalPosition(1 - static_cast<float>(entry.SiblingIndex()) /
                                                 static_cast<float>(entry.Parent()->ChildCount()));
    }
}

GameSelectionItemBehavior* PortalItemUIRoot::AddEntry(const PortalUIGameData& game)
{
    const Application::IGameInfo* const info = Handle().GameInfos.GetGameInfo(game.Game);
    if (!info)
    {
        // The caller skips such a game, so it leaves no gap in the list.
        return nullptr;
    }
    GameSelectionItemBehavior& entry = _entryPrefab.Instantiate(_scrollRect->Content().GetNode());
    entry.GetNode().SetName(game.Game.ToString());
    constexpr std::optional<int> unlockLevel; // empty, because no game waits for a level of the player
    // A locked game hides its title behind question marks and never shows the marker for new
    // games.
    entry.Setup(unlockLevel, game.IsAvailable ? info->DisplayName() : "???", game.IsAvailable,
                game.IsAvailable && game.IsNew, *info);
    return &entry;
}

Task<> PortalItemUIRoot::Idle(CancellationToken ct)
{
    if (_instanceToHighlight)
    {
        Handle().Callbacks.OnRequestHighlight(_instanceToHighlight->HighlightRects());
    }
    // The same click also reaches the listener from `Init`, which calls `OnCloseButton`; this wait
    // only lets `Idle` end.
    co_await NextClick(_closeButton);
}
}
}
