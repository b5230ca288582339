#include "Games/DodorEvovuv/Scripts/UI/PlayUIs.h"

#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Engine/UI/UITweens.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::DodorEvovuv
{
COMPONENT(OverlayUIRoot, UIRoot, _levelNumberLabel)

void OverlayUIRoot::Init()
{
    _levelNumberLabel->Follow(Handle().LevelNumber);
    Handle().LevelNumber.Subscribe(this, [this] { Fade(1); });
}

void OverlayUIRoot::Fade(float opacity)
{
    _fade = FadeTo(GetNode(), opacity, 0.2).On(TimeBase::Unscaled);
}

Task<> OverlayUIRoot::HandleQuery(HideLevelNumber query, CancellationToken ct)
{
    Fade(0);
    return {};
}

Task<> OverlayUIRoot::HandleQuery(WaitUntilUncovered query, CancellationToken ct)
{
    // While a screen is still loading, only its input block shows that it is coming.
    co_await WaitUntil(
        [this]
        {
            return !IsBlockedByHigherUI().Get() &&
                   Services().UIBlocker.CurrentBlockType() == Application::UIBlockType::None;
        });
}

COMPONENT(CharacterInputUIRoot, UIRoot)

void CharacterInputUIRoot::OnPress(const PointerEvent& event)
{
    // The first touch starts the run. A player who is still tapping where the last screen's button was would miss the
    // upgrades.
    if (!UISystem::Current().IsEcho(event.Position))
    {
        Handle().Callbacks.OnHorizontalValueChanged(0);
    }
}

void CharacterInputUIRoot::OnDragBegin(const PointerEvent& event)
{
    Handle().Callbacks.OnHorizontalValueChanged(0);
}

// Each finger counts by its own movement: one that only touches neither throws the squad nor stops the other.
void CharacterInputUIRoot::OnDrag(const PointerEvent& event)
{
    Handle().Callbacks.OnHorizontalValueChanged(event.Movement.x / Screen::Current().SwipeWidth());
}

REGISTER(StartOnDrag)
}
