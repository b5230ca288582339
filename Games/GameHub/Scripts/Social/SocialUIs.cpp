/*
 * Draws the two screens of a friend visit from the data in their handles. The list builds one row
 * for each entry in `Init`, then waits in `IdleWithResult` for a single click and turns the
 * pressed button back into a friend. That works because the rows and the handle's entries share
 * one order. The visiting overlay has no result; it reports a like through the handle's callbacks.
 */
#include "Games/GameHub/Scripts/Social/SocialUIs.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Games/GameHub/Scripts/UI/ShrinkToContent.h"
#include "Games/GameHub/Scripts/UI/SlidingMessage.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>

namespace Corvalenta::GameHub
{
using namespace Application;

namespace
{
constexpr double SecondsToRead = 3;

class SocialPlayerListUIItemBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `data.Friend` must not be null, although null is the field's default.
    void Setup(const SocialPlayerUIData& data);
    const Ref<Button>& RowButton() const { return _button; }
    UIElement& HighlightArea() const { return *_highlightArea; }

private:
    Ref<Text> _nameText;
    Ref<Text> _levelText;
    Ref<Node> _avatar;
    Ref<Node> _flag;
    Ref<Node> _newGamesPromt;
    Ref<Button> _button;
    Ref<UIElement> _highlightArea;
};

COMPONENT(SocialPlayerListUIItemBehaviour, Component, _nameText, _levelText, _avatar, _flag, _newGamesPromt, _button,
          _highlightArea)

void SocialPlayerListUIItemBehaviour::Setup(const SocialPlayerUIData& data)
{
    _nameText->Set(data.Friend->DisplayName);
    _levelText->Set(fmt::format("Lv. {}", data.Friend->Level));
    _newGamesPromt->SetActive(data.NewGames);
    ShowPicture(*_avatar, Template<Node>(data.AvatarSprite));
    ShowPicture(*_flag, Template<Node>(data.FlagSprite));
}

class SocialPlayerListUIRoot final : public UIRootWithResult<SocialPlayerListUIHandle, const SocialPlayerConfig*>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<const SocialPlayerConfig*> IdleWithResult(CancellationToken ct) override;

    Template<SocialPlayerListUIItemBehaviour> _itemPrefab;
    Ref<ScrollView> _list;
    Ref<Node> _itemContainer;
    Ref<Button> _closeButton;
    Ref<Text> _nextFriend;

    std::vector<Ref<SocialPlayerListUIItemBehaviour>> _items; // in the order of the handle's rows
};

// `_items` is not listed, since `Init` fills it from the handle.
COMPONENT(SocialPlayerListUIRoot, UIRootWithResult, _itemPrefab, _list, _itemContainer, _closeButton, _nextFriend)

void SocialPlayerListUIRoot::Init()
{
    for (const SocialPlayerUIData& row : Handle().SocialPlayerConfigs)
    {
        _items.emplace_back(_itemPrefab.Instantiate(*_itemContainer))->Setup(row);
    }
    // Must follow the loop, because the rows are the content to shrink to.
    ShrinkToContent(*_list);
    const SocialPlayerConfig* const next = Handle().NextFriend;
    _nextFriend->GetNode().SetActive(next);
    if (next)
    {
        // The number is the friend's total, not what is still to be built: a player with 2 rooms
        // and a friend with 3 gives "Build 3 rooms".
        _nextFriend->Set(fmt::format("Build {} rooms to meet {}!", next->House.Rooms.size(), next->DisplayName));
    }
}

Task<const SocialPlayerConfig*> SocialPlayerListUIRoot::IdleWithResult(CancellationToken ct)
{
    // The list is empty when each friend has more rooms than the player, and `front()` needs a
    // row.
    if (Handle().ShouldHighlightFirstPlayer && !_items.empty())
    {
        // A swipe would otherwise move the highlighted row out of the list.
        _list->SetAxes(false, false);
        // Not awaited, because the wait for a click below has to run at the same time.
        Handle()
            .Highlights.Highlight(ct, {_items.front()->HighlightArea()}, Ref{*_closeButton->Get<UIElement>()})
            .Forget();
    }

    std::vector<Ref<Button>> buttons{_closeButton};
    for (const auto& item : _items)
    {
        buttons.push_back(item->RowButton());
    }
    const Ref<Button> pressed = co_await FirstClick(std::move(buttons));
    Handle().Highlights.RemoveHighlight();

    // The close button belongs to no row, so the search fails for it and the result is null. A
    // press on the second row finds index 1 and returns the friend of `SocialPlayerConfigs[1]`.
    const auto item = std::ranges::find(_items, pressed, [](const auto& one) { return one->RowButton(); });
    co_return item != _items.end() ? Handle().SocialPlayerConfigs[item - _items.begin()].Friend : nullptr;
}

class VisitingSocialPlayerUIRoot final : public UIRoot<VisitingSocialPlayerUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    void OnLikeButtonClicked();

    Ref<Text> _playerName;
    Ref<Button> _likebutton;
    Ref<Node> _likeEffect;
    Ref<UIGroup> _messageContainer;
    Ref<Text> _messageLabel;
};

COMPONENT(VisitingSocialPlayerUIRoot, UIRoot, _playerName, _likebutton, _likeEffect, _messageContainer, _messageLabel)

void VisitingSocialPlayerUIRoot::Init()
{
    _playerName->Set(Handle().Host.DisplayName);
    _likebutton->Clicked.Subscribe(this, &VisitingSocialPlayerUIRoot::OnLikeButtonClicked);
}

void VisitingSocialPlayerUIRoot::OnLikeButtonClicked()
{
    const std::string message = "You liked <color=#FFBB00>" + Handle().Host.DisplayName + "'s</color> house!";
    // Not awaited, so the button and the effect react while the message is still shown. The
    // destruction token ties the message to the life of this screen.
    ShowSlidingMessage(*_messageContainer, *_messageLabel, message, SecondsToRead, DestructionToken()).Forget();
    ScaleTo(*_likebutton, 0.0f, 0.3);
    _likeEffect->SetActive(true);
    Handle().Callbacks.OnLikeButtonClicked(Handle().Host);
}
}
}
