#pragma once

#include "Engine/UI/ValueControl.h"

#include <string>

namespace Corvalenta
{
class Text;

enum class InputKind : std::uint8_t
{
    Any,
    Whole,  // whole numbers, also negative ones
    Number, // like `Whole`, also with a decimal point
};

// A line of text that the player can type. After a tap it has the focus: what is typed goes to this field.
class InputField final : public ValueControl<std::string>, public IClickHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised when the field loses the focus, by the enter key, the escape key or a touch elsewhere.
    Event<std::string> Submitted;

    // Whether any field has the focus, so that keys are letters now and not commands. This searches all scenes, so
    // don't call it in every frame.
    static bool IsTyping();

    bool HasFocus() const { return _hasFocus; }
    void Focus();
    void EndFocus();

    void OnClick(const PointerEvent& event) override { Focus(); }
    void OnDisabled() override;
    // Draws the frame and the blinking cursor of the focused field.
    void Paint(Painter& painter, const Rect& area) const override;

private:
    void Show() override;
    bool IsAllowed(const std::string& text) const;

    Ref<Text> _text;
    Ref<Node> _placeholder; // shown while the field is empty and has no focus
    InputKind _kind = InputKind::Any;

    bool _hasFocus = false;
    double _changeTime = 0; // the cursor's blinking starts again with each key
    std::vector<Subscription> _keyboard;
};
}
