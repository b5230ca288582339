/*
 * Subscribes to the finger events once, on creation; from then on they alone move and animate the
 * hand.
 */
#include "Utils/Scene/CursorVisualisation.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta::Utils
{
COMPONENT(CursorVisualisation, Component, _cursorAnimation)

void CursorVisualisation::OnCreated()
{
    const auto& input = GetInput();
    const auto follow = [this](const Finger& finger) { Get<UIElement>()->SetScreenPosition(finger.Position); };
    // A finger may come down far from where it was lifted, so the hand must jump there without
    // waiting for a move.
    input.FingerBegan.Subscribe(this, follow);
    input.FingerMoved.Subscribe(this, follow);
    input.FingerBegan.Subscribe(this, [this] { _cursorAnimation->Play("Cursor Hand Down"); });
    input.FingerEnded.Subscribe(this, [this] { _cursorAnimation->Play("Cursor Hand Up"); });
}
}
