#pragma once

#include "Engine/UI/ValueControl.h"

#include <string>

namespace Corvalenta
{
class Text;

enum class InputKind : std::uint8_t
{
    Any,
    Whole,  // numbers, maybe negative
    Number, // also with a decimal point
};

// A line to be typed. A tap makes it the one that hears the keyboard.
class InputField final : public ValueControl<std::string>, public IClickHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    // Enter, or a touch elsewhere, after which it hears the keyboard no more.
    Event<std::string> Submitted;

    // One of them hears the keyboard: keys are letters now, and no commands. It searches the scenes.
    static bool IsTyping();

    bool HasFocus() const { return _hasFocus; }
    void Focus();
    void EndFocus();

    void OnClick(const PointerEvent& event) override { Focus(); }
    void OnDisabled() override;
    // The blinking mark behind the text.
    void Paint(Painter& painter, const Rect& area) const override;

private:
    std::string Accept(std::string value) const override;
    void Show() override;
    bool IsAllowed(const std::string& text) const;

    Ref<Text> _text;
    Ref<Node> _placeholder; // shown while there is nothing
    InputKind _kind = InputKind::Any;
    int _maxLength = 0; // characters; 0: any number

    bool _hasFocus = false;
    double _changeTime = 0; // the mark is visible after each key
    std::vector<Subscription> _keyboard;
};
}
