/*
 * Defines the two halves of a toast. `ToastsController` creates the handle with text, duration and
 * line, and the root reads these values to set up and time the visible toast. The handle's data is
 * constant, so `ToastsController` can rely on it when it searches for free lines.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
class ToastsUIHandle final : public UIHandle
{
public:
    ToastsUIHandle(std::string text, float duration, int line) : Text(std::move(text)), Duration(duration), Line(line)
    {
    }

    std::string_view AddressableKey() const override { return "Application/ToastUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const std::string Text;
    const float Duration; // seconds
    // The line that the toast appears in, counted from 0 at the top.
    const int Line;
};

class ToastsUIRoot final : public UIRoot<ToastsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

protected:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

private:
    Ref<Text> _text;
    Ref<UIElement> _toast;
    // The distance between two lines. `_lineHeight` is a registered field, so 140 is just the
    // default.
    float _lineHeight = 140;
};
}
