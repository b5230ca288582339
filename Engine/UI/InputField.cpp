/*
 * Lets the player type at the end of a line of text while the field has the focus. `Focus`
 * subscribes to typed text, keys and new touches, and `_keyboard` holds these subscriptions only
 * until the focus ends. Each change goes through `Set` with the complete new value. `EndFocus`
 * raises `Submitted`, but a field that is disabled loses the focus without it.
 */
#include "Engine/UI/InputField.h"

#include "Engine/Drawing/Painter.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Palette.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
namespace
{
// Whether a character of UTF-8 begins with this byte.
bool IsFirstByte(char byte)
{
    // Later bytes of a character have the form 10xxxxxx. Of the two bytes C3 A9, only C3 passes.
    return (static_cast<unsigned char>(byte) & 0xC0) != 0x80;
}
}

COMPONENT(InputField, Control, _value, _text, _kind, Optional(_placeholder))

bool InputField::IsAllowed(const std::string& text) const
{
    // Only one leading minus is taken off, so a minus anywhere else fails the digit test.
    const std::string_view digits = std::string_view(text).substr(text.starts_with('-') ? 1 : 0);
    const auto points = std::ranges::count(digits, '.');
    const auto isDigit = [](char c) { return (c >= '0' && c <= '9') || c == '.'; };
    // Unfinished input such as "" or "-" has to pass, or a negative number could not be typed;
    // readers of the value must expect it. "1.5" passes for `Number` but not for `Whole`, and
    // "1.2.3" for neither.
    return _kind == InputKind::Any ||
           (std::ranges::all_of(digits, isDigit) && points <= (_kind == InputKind::Number ? 1 : 0));
}

void InputField::Show()
{
    _changeTime = Engine::Current().GetClock().Now(TimeBase::Unscaled);
    _text->Set(Value());
    if (_placeholder)
    {
        _placeholder->SetActive(Value().empty() && !_hasFocus);
    }
}

bool InputField::IsTyping()
{
    return std::ranges::any_of(FindAllInScenes<InputField>(Search::Active), &InputField::HasFocus);
}

void InputField::Focus()
{
    // A second set of subscriptions would add each typed text twice.
    if (_hasFocus || !IsInteractable())
    {
        return;
    }
    Input& input = Engine::Current().Get<Input>();
    _hasFocus = true;
    _keyboard.push_back(input.TextEntered.Subscribe(
        [this](const std::string& text)
        {
            // Checks the whole result, because a new piece can be wrong only in its place: "-" is
            // fine in an empty field but not after "5".
            if (const std::string longer = Value() + text; IsAllowed(longer))
            {
                Set(longer);
            }
        }));
    _keyboard.push_back(input.KeyChanged.Subscribe(
        [this](const KeyChange& key)
        {
            // Escape does not bring back the old value; it submits what was typed, just like
            // Enter.
            if (key.IsDown && (key.Code == Key::Enter || key.Code == Key::Escape))
            {
                EndFocus();
            }
            else if (key.IsDown && key.Code == Key::Backspace && !Value().empty())
            {
                std::string shorter = Value();
                // Removes the later bytes of the last character; its first byte goes after the
                // loop. Cutting a character in half would leave invalid UTF-8.
                while (!IsFirstByte(shorter.back()))
                {
                    shorter.pop_back();
                }
                shorter.pop_back();
                Set(shorter);
            }
        }));
    _keyboard.push_back(input.FingerBegan.Subscribe(
        [this](const Finger& finger)
        {
            const UIElement* touched = UISystem::Current().HitTest(finger.Position);
            // A touch on the field or on a node below it keeps the focus. One that hits no element
            // ends it.
            if (!touched || (&touched->GetNode() != &GetNode() && !touched->GetNode().IsBelow(GetNode())))
            {
                EndFocus();
            }
        }));
    // The value is the same, but the placeholder must hide and the cursor start its blinking.
    Show();
}

void InputField::EndFocus()
{
    // Clearing the flag first means that a listener of `Submitted` that calls this again does not
    // raise the event twice.
    if (std::exchange(_hasFocus, false))
    {
        // One of these subscriptions may be calling this function, so they must live until it returns.
        const std::vector<Subscription> ended = std::exchange(_keyboard, {});
        Show();
        Submitted.Raise(Value());
    }
}

void InputField::OnDisabled()
{
    Control::OnDisabled();
    _hasFocus = false;
    _keyboard.clear();
}

void InputField::Paint(Painter& painter, const Rect& area) const
{
    if (!_hasFocus)
    {
        return;
    }
    painter.Box(area, {.Tint = Color::Clear, .Radius = 32, .Outline = 6, .OutlineTint = Palette::Secondary});
    const double time = Engine::Current().GetClock().Now(TimeBase::Unscaled) - _changeTime;
    // Visible for the first 0.55 of each second, so the cursor shows right after a change.
    const bool isCursorHidden = std::fmod(time, 1.0) > 0.55; // the cursor blinks once a second
    if (isCursorHidden)
    {
        return;
    }
    const Node& node = _text->GetNode();
    const Rect line = _text->Get<UIElement>()->LocalRect();
    // The cursor stops at the end of the line: a text of 340 in a line of 300 puts it at 300.
    const float end = std::min(line.Size.x, _text->ContentSize(0).x);
    // The line is in the text's own coordinates, so the position of the text's node is added.
    const Vector2 place = Vector2(node.LocalPosition()) + line.Min + Vector2(end + 3, line.Size.y / 2);
    const Vector2 size(5, _text->FontSize() * 1.05f);
    painter.Box({place - Vector2(0, size.y / 2), size}, {.Tint = Palette::Secondary, .Radius = 2.5f});
}
}
