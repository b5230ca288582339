/*
 * Lets the player pick a game for a room and returns the pick, or which of the two other buttons
 * was pressed. `Init` lists the games that can be chosen first and the placed ones after them.
 * `IdleWithResult` then waits for a single click and finds out whose button it was. Only the cards
 * of available games are remembered, so a press on a placed game does not end the screen.
 */
#include "Games/GameHub/Scripts/GameRoom/GameSelectionUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/GameHub/Scripts/UI/ShrinkToContent.h"

#include <stdexcept>

namespace Corvalenta::GameHub
{
using namespace Application;

namespace
{
class GameSelectionUIItemBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const IGameInfo& gameInfo, bool isAssigned);
    const Ref<Button>& SelectionButton() const { return _selectionButton; }
    UIElement& HighlightRect() const { return *_highlightRect; }
    const GameId& SelectedGame() const;

private:
    Task<> SetupGameBanner();

    Ref<Button> _selectionButton;
    Ref<Text> _displayName;
    Ref<UIGroup> _banner;
    Ref<UIElement> _highlightRect;
    Ref<UIGroup> _canvasGroup;
    Ref<Node> _alreadyPlacedMessage;
    Ref<Node> _titleBG;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _insertGameClip;

    // Null until `Setup` has run. The card does not own the info, which must outlive it.
    const IGameInfo* _gameInfo = nullptr;
};

COMPONENT(GameSelectionUIItemBehaviour, Component, _selectionButton, _displayName, _banner, _highlightRect,
          _canvasGroup, _alreadyPlacedMessage, _titleBG, _soundGenerator, _insertGameClip)

void GameSelectionUIItemBehaviour::Setup(const IGameInfo& gameInfo, bool isAssigned)
{
    // Has to be set before the banner is requested below, since `SetupGameBanner` uses it without
    // a check.
    _gameInfo = &gameInfo;
    GetNode().SetName(gameInfo.GetGameId().ToString());
    // A placed game stays in the list at half opacity, with a message in place of the title's
    // background.
    _canvasGroup->SetOpacity(isAssigned ? 0.5f : 1);
    _alreadyPlacedMessage->SetActive(isAssigned);
    _titleBG->SetActive(!isAssigned);
    _displayName->Set(gameInfo.DisplayName());
    // Not awaited, so the card shows its name at once and the list does not wait for pictures.
    SetupGameBanner().Forget();
    _selectionButton->Clicked.Subscribe(this, [this] { _soundGenerator->Play(_insertGameClip); });
}

const GameId& GameSelectionUIItemBehaviour::SelectedGame() const
{
    // Turns a call before `Setup` into a clear error instead of a null dereference.
    if (!_gameInfo)
    {
        throw std::logic_error("Game info is not set.");
    }
    return _gameInfo->GetGameId();
}

Task<> GameSelectionUIItemBehaviour::SetupGameBanner()
{
    // The banner stays invisible until its picture is there and then fades in. Without a picture
    // it simply remains transparent.
    _banner->SetOpacity(0);
    // Bound to the life of the card, so closing the screen during the loading cancels it.
    if (const std::optional<GamePicture> banner = co_await _gameInfo->LoadGameBanner(DestructionToken()))
    {
        ShowPicture(_banner->GetNode(), Template<Node>(*banner));
        FadeTo(*_banner, 1, 0.3);
    }
}

class GameSelectionUIRoot final : public UIRootWithResult<GameSelectionUIHandle, GameSelectionUIResult>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<GameSelectionUIResult> IdleWithResult(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return true; }

    Template<GameSelectionUIItemBehaviour> _itemPrefab;
    Ref<ScrollView> _list;
    Ref<Node> _itemContainer;
    Ref<Button> _closeButton;
    Ref<Button> _showMeButton;
    Ref<Node> _versionWithoutGames;
    Ref<Node> _friendsHint;

    // In the order of the handle's `AvailableGames`, so the front is the first game on offer.
    std::vector<Ref<GameSelectionUIItemBehaviour>> _availableItems;
};

COMPONENT(GameSelectionUIRoot, UIRootWithResult, _itemPrefab, _list, _itemContainer, _closeButton, _showMeButton,
          _versionWithoutGames, _friendsHint)

void GameSelectionUIRoot::Init()
{
    // Named so that the two `Setup` calls below can be told apart without a bare true or false.
    constexpr bool isAssigned = true;
    for (const IGameInfo* const game : Handle().AvailableGames)
    {
        _availableItems.emplace_back(_itemPrefab.Instantiate(*_itemContainer))->Setup(*game, !isAssigned);
    }
    for (const IGameInfo* const game : Handle().AssignedGames)
    {
        // Deliberately not added to `_availableItems`, which keeps its button out of the clicks
        // that are waited for.
        _itemPrefab.Instantiate(*_itemContainer).Setup(*game, isAssigned);
    }
    // Both loops have run by now, so the list has its full content.
    ShrinkToContent(*_list);
    // Looks at the available games only, so it is also active when every listed game is already
    // placed.
    _versionWithoutGames->SetActive(_availableItems.empty());
    _friendsHint->SetActive(Handle().CanVisitFriends);
}

Task<GameSelectionUIResult> GameSelectionUIRoot::IdleWithResult(CancellationToken ct)
{
    // The check for an empty list protects the call of `front` below. With nothing to choose, the
    // screen behaves as if no game were forced.
    if (Handle().ForceFirstGame && !_availableItems.empty())
    {
        // A swipe would otherwise move the highlighted card out of the list, and leave nothing to touch.
        _list->SetAxes(false, false);
        // Not awaited, because the method has to go on and listen for the click.
        Handle().Highlights.Highlight(DestructionToken(), {_availableItems.front()->HighlightRect()}).Forget();
    }

    std::vector<Ref<Button>> buttons{_closeButton, _showMeButton};
    for (const auto& item : _availableItems)
    {
        buttons.push_back(item->SelectionButton());
    }
    // The vector is moved away here. The code below compares the pressed button with the members
    // instead, so it does not need the vector again.
    const Ref<Button> pressed = co_await FirstClick(std::move(buttons));
    // Comes before the result is worked out, so it happens whichever button was pressed.
    Handle().Highlights.RemoveHighlight();

    using enum GameSelectionUIResultType;
    for (const auto& item : _availableItems)
    {
        // Compares the buttons themselves, so the position in the list plays no part.
        if (pressed == item->SelectionButton())
        {
            co_return GameSelectionUIResult{SelectGame, item->SelectedGame()};
        }
    }
    // No game matched, so only the two buttons added first remain. This result carries no game.
    co_return GameSelectionUIResult{pressed == _showMeButton ? ShowMe : Close};
}
}
}
