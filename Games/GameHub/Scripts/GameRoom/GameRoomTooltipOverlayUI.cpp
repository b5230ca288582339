/*
 * Creates a card for each room that has a place for one and keeps at most one of them open. `Init`
 * builds the cards and then subscribes to the current room and the highlight flags; `Show` fills
 * the cards and waits until all are ready. A change of the current room passes through all cards
 * and remembers the open one, which the highlight flags then refer to.
 */
#include "Games/GameHub/Scripts/GameRoom/GameRoomTooltipOverlayUI.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/GameHub/Scripts/GameRoom/GameRoomTooltipBehaviour.h"

#include <fmt/format.h>

#include <cstdlib>
#include <vector>

namespace Corvalenta::GameHub
{
namespace
{
// Indexes that differ by this number lie in neighbouring rows on the same side. With room 3 open,
// the cards of rooms 1 and 5 are hidden, while that of room 2, across the corridor, stays.
constexpr int RoomsInRow = 2; // one at each side of the corridor

class GameRoomTooltipOverlayUIRoot final : public Application::UIRoot<GameRoomTooltipOverlayUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    using Area = UIElement& (GameRoomTooltipBehaviour::*)() const;

    void Init() override;
    Task<> Show(CancellationToken ct) override;

    const GameRoomTooltipOverlayUIHandle::Contents& Shown() const { return Handle().Shown; }
    void OnCurrentRoomChanged(const RoomState* current);
    void HighlightWhile(const ReadOnlyProperty<bool>& isRequired, Area area);

    Template<GameRoomTooltipBehaviour> _tooltipPrefab;
    Ref<Node> _tooltipContainer;
    std::vector<Ref<UIElement>> _buttonAreas; // the main buttons, which lie above the cards

    std::vector<std::pair<const RoomState*, Ref<GameRoomTooltipBehaviour>>> _tooltips;
    // Null while no card is open, which is also the case if the current room has no card.
    Ref<GameRoomTooltipBehaviour> _maximisedTooltip;
};

COMPONENT(GameRoomTooltipOverlayUIRoot, UIRoot, _tooltipPrefab, _tooltipContainer, _buttonAreas)

void GameRoomTooltipOverlayUIRoot::Init()
{
    for (const RoomState* const room : Shown().House.Rooms())
    {
        // A room without a place gets no card, so `_tooltips` can be shorter than the list of
        // rooms.
        if (Node* const place = Shown().HubEngine.GetRoomGameTooltipPosition(*room))
        {
            GameRoomTooltipBehaviour& tooltip = _tooltipPrefab.Instantiate(*_tooltipContainer);
            tooltip.GetNode().SetName(fmt::format("Room{}", room->RoomIndex() + 1));
            tooltip.GetNode().GetOrAdd<WorldAnchor>().Follow(*place);
            for (const Ref<UIElement>& area : _buttonAreas)
            {
                tooltip.KeepSignClearOf(*area);
            }
            _tooltips.emplace_back(room, tooltip);
        }
    }

    // The handler walks `_tooltips`, so the cards have to exist before this.
    Shown().CurrentRoom.Subscribe(this, &GameRoomTooltipOverlayUIRoot::OnCurrentRoomChanged);
    HighlightWhile(Shown().IsAssignButtonHighlightRequired, &GameRoomTooltipBehaviour::AssignButtonHighlightRect);
    HighlightWhile(Shown().IsPlayButtonHighlightRequired, &GameRoomTooltipBehaviour::PlayButtonHighlightRect);
    HighlightWhile(Shown().IsBuildButtonHighlightRequired, &GameRoomTooltipBehaviour::BuildButtonHighlightRect);
}

Task<> GameRoomTooltipOverlayUIRoot::Show(CancellationToken ct)
{
    std::vector<Task<>> setups;
    for (const auto& [room, tooltip] : _tooltips)
    {
        setups.push_back(tooltip->SetupAsync(Shown(), *room, ct));
    }
    co_await WhenAll(std::move(setups));
}

void GameRoomTooltipOverlayUIRoot::OnCurrentRoomChanged(const RoomState* current)
{
    // Reset first, because the loop sets it again only if it finds the card of the current room.
    _maximisedTooltip = nullptr;
    for (const auto& [room, tooltip] : _tooltips)
    {
        // A null `current` matches no room, so all cards close and none is covered.
        tooltip->SetMaximized(room == current);
        // The open card would cover the sign in the next row of rooms, and the sign in the row before could cover the
        // player.
        tooltip->SetCovered(current && std::abs(room->RoomIndex() - current->RoomIndex()) == RoomsInRow);
        // Rooms nearer to the camera lie above those behind them, and the open card above all others.
        tooltip->GetNode().SetFirstSibling();
        // Each card goes to the back in turn, so the first room ends up above the later ones. The
        // open card moves to the front, and cards handled after it go to the back and cannot cover
        // it.
        if (room == current)
        {
            tooltip->GetNode().SetLastSibling();
            _maximisedTooltip = tooltip;
        }
    }
}

void GameRoomTooltipOverlayUIRoot::HighlightWhile(const ReadOnlyProperty<bool>& isRequired, Area area)
{
    isRequired.Subscribe(
        this,
        [this, area](bool isOn)
        {
            if (!isOn)
            {
                // Removes the highlight without asking which flag set it, so the three flags
                // should not be on at the same time.
                Shown().Highlights.RemoveHighlight();
            }
            else if (_maximisedTooltip)
            {
                // The card is looked up when the flag turns on; opening another card later does
                // not move the highlight. Unary `*` binds tighter than `.*`, so `area` is called
                // on the card and not on the `Ref`.
                Shown().Highlights.Highlight(DestructionToken(), {(*_maximisedTooltip.*area)()}).Forget();
            }
        });
}
}
}
