/*
 * Fades cards in and out by their opacity, in time that goes on while the game is paused.
 */
#include "Application/Scripts/GameSelection/UI/GameSelectionUIItem.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double ShowSeconds = 0.1;
constexpr double HideSeconds = 0.2;
}

DERIVED_FIELDS(GameSelectionUIItem, Component, _showHideContainer)
REGISTER(GameSelectionUILockedItem)
REGISTER(GameSelectionUIMessageItem)

void GameSelectionUIItem::OnCreated()
{
    _showHideContainer->SetOpacity(0);
}

Task<> GameSelectionUIItem::Fade(bool isShown, CancellationToken ct)
{
    co_await FadeTo(*_showHideContainer, isShown ? 1 : 0, isShown ? ShowSeconds : HideSeconds).On(TimeBase::Unscaled);
    // Comes after the fade, so a card that is being hidden keeps its place until it is
    // transparent.
    GetNode().SetActive(isShown);
}
}
