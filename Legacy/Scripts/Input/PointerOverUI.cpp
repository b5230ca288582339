/*
 * Tests the fingers against the UI, leaving out hits that belong to an active joystick.
 */
#include "Legacy/Scripts/Input/PointerOverUI.h"

#include "Engine/Engine.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Legacy/Scripts/Input/Joystick.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
bool IsPointerOverUIElement()
{
    const auto isOverUI = [](const Finger& finger)
    {
        // The hit test runs only for fingers already marked as over the UI; finding no element
        // counts as not over it.
        const UIElement* element = finger.IsOverUI ? UISystem::Current().HitTest(finger.Position) : nullptr;
        return element && !element->GetNode().GetAbove<Joystick>(Search::Active);
    };
    return std::ranges::any_of(Engine::Current().Get<Input>().Fingers(), isOverUI);
}
}
