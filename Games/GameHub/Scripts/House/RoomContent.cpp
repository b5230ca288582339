/*
 * Adapts a room's furniture to its side of the hallway, its visitors and its game. `Setup` follows
 * every seat, and any change makes the effect for an occupied room be worked out again from all
 * seats.
 */
#include "Games/GameHub/Scripts/House/RoomContent.h"

#include "Engine/Drawing/Renderer.h"
#include "Shared/Scripts/Camera/ICameraController.h"

#include <algorithm>

namespace Corvalenta::GameHub
{
COMPONENT(RoomContent, Component, _visitorSeats, _gameOnEffect, _gameZoneTrigger, _gameTooltipPosition,
          _goIntoGamePosition, _gameFocusCamera, _leftSideContent, _rightSideContent, _activeTint, _inactiveTint)

void RoomContent::Setup(bool isLeftSide)
{
    _leftSideContent->SetActive(isLeftSide);
    _rightSideContent->SetActive(!isLeftSide);
    for (const Ref<VisitorSeatBehaviour>& seat : _visitorSeats)
    {
        seat->HasVisitorSitting().OnChange(this, &RoomContent::UpdateGameOnEffect);
    }
    // The handlers above react only to later changes, so the first state is set by hand.
    UpdateGameOnEffect();
}

Utils::Scope RoomContent::PushFocusGameCamera(Shared::ICameraController& cameras) const
{
    return cameras.PushCamera(*_gameFocusCamera);
}

void RoomContent::UpdateGameOnEffect()
{
    _gameOnEffect->SetActive(
        std::ranges::any_of(_visitorSeats, [](const auto& seat) { return seat->HasVisitorSitting().Get(); }));
}

void RoomContent::Tint(const std::optional<Color>& tint) const
{
    for (Renderer* const renderer : GetNode().GetAllBelow<Renderer>(Search::All))
    {
        // Renderers that are not solid keep their look, and so do all of them if the tint is
        // empty.
        if (tint && renderer->IsSolid())
        {
            renderer->SetTint(*tint);
        }
    }
}
}
