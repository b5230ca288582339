/*
 * Builds tweens for UI properties by handing `TweenValue` a target, a way to read the present
 * value, a way to write it, the end value and the duration. Most read the value back from the
 * object itself. `CountTo` and `TypeText` cannot do so, since a text only holds finished
 * characters, and keep the number in shared memory instead.
 */
#include "Engine/UI/UITweens.h"

#include "Engine/UI/Image.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"

namespace Corvalenta
{
FadedThing::FadedThing(UIGroup& group) : _target(&group), _group(&group) {}
FadedThing::FadedThing(Graphic& graphic) : _target(&graphic), _graphic(&graphic) {}
// Adds a group if the node has none, so merely creating a `FadedThing` from a node or an element
// can change the node.
FadedThing::FadedThing(Node& node) : _target(&node), _group(&node.GetOrAdd<UIGroup>()) {}
FadedThing::FadedThing(UIElement& element) : FadedThing(element.GetNode()) {}

float FadedThing::Opacity() const
{
    return _group ? _group->Opacity() : _graphic->GetColor().A;
}

// Without a group, opacity is the alpha of the graphic's color; its other channels stay.
void FadedThing::SetOpacity(float opacity) const
{
    if (_group)
    {
        _group->SetOpacity(opacity);
    }
    else
    {
        _graphic->SetColor(_graphic->GetColor().WithAlpha(opacity));
    }
}

ValueTween<float> FadeTo(FadedThing thing, float opacity, double seconds)
{
    // The lambdas copy `thing`, so a temporary argument may be gone while the tween runs.
    return TweenValue(
        thing.Target(), [thing] { return thing.Opacity(); }, [thing](float value) { thing.SetOpacity(value); }, opacity,
        seconds);
}

ValueTween<Color> ColorTo(Graphic& graphic, Color color, double seconds)
{
    return TweenValue(
        graphic, [&graphic] { return graphic.GetColor(); }, [&graphic](const Color& value) { graphic.SetColor(value); },
        color, seconds);
}

ValueTween<Color> ColorTo(UIGroup& group, Color tint, double seconds)
{
    return TweenValue(
        group, [&group] { return group.Tint(); }, [&group](const Color& value) { group.SetTint(value); }, tint,
        seconds);
}

ValueTween<float> FillTo(Image& image, float share, double seconds)
{
    return TweenValue(
        image, [&image] { return image.GetFill(); }, [&image](float value) { image.SetFill(value); }, share, seconds);
}

ValueTween<float> SlideTo(Slider& slider, float value, double seconds)
{
    return TweenValue(
        slider, [&slider] { return slider.Value(); }, [&slider](float now) { slider.Set(now); }, value, seconds);
}

ValueTween<Vector2> AnchoredMoveTo(UIElement& element, Vector2 position, double seconds)
{
    return TweenValue(
        element, [&element] { return element.AnchoredPosition(); },
        [&element](const Vector2& value) { element.SetAnchoredPosition(value); }, position, seconds);
}

// Reads y anew at each step, so a tween of the other axis can run at the same time.
ValueTween<float> AnchoredMoveXTo(UIElement& element, float x, double seconds)
{
    return TweenValue(
        element, [&element] { return element.AnchoredPosition().x; },
        [&element](float value) { element.SetAnchoredPosition({value, element.AnchoredPosition().y}); }, x, seconds);
}

ValueTween<float> AnchoredMoveYTo(UIElement& element, float y, double seconds)
{
    return TweenValue(
        element, [&element] { return element.AnchoredPosition().y; },
        [&element](float value) { element.SetAnchoredPosition({element.AnchoredPosition().x, value}); }, y, seconds);
}

ValueTween<Vector2> ScrollTo(ScrollView& view, Vector2 position, double seconds)
{
    // Stops movement left over from a swipe, which would otherwise compete with the tween.
    view.SetVelocity(Vector2(0));
    return TweenValue(
        view, [&view] { return view.Position().Get(); }, [&view](const Vector2& value) { view.SetPosition(value); },
        position, seconds);
}

// The format is only checked when it is used: one that does not fit an int makes `fmt::format`
// throw.
ValueTween<int> CountTo(Text& text, int from, int to, double seconds, std::string format)
{
    // Shared, because the reading and the writing lambda must see the same number, however often
    // they are copied.
    auto shown = std::make_shared<int>(from);
    const auto set = [&text, shown, format = std::move(format)](int value)
    {
        *shown = value;
        text.Set(fmt::format(fmt::runtime(format), value));
    };
    set(from);
    return TweenValue(text, [shown] { return *shown; }, set, to, seconds);
}

namespace
{
// Whether a character of UTF-8 begins with this byte.
bool IsFirstByte(char byte)
{
    // Later bytes of a character have the form 10xxxxxx. In the two bytes C3 A9, C3 counts and A9
    // does not.
    return (static_cast<unsigned char>(byte) & 0xC0) != 0x80;
}

// The part of a text that holds so many of its visible symbols, with all its tags.
std::string FirstSymbols(std::string_view text, int count)
{
    std::string shown;
    bool isInTag = false;
    for (const char byte : text)
    {
        // The closing bracket still belongs to the tag, because `isInTag` is only cleared after
        // this test.
        const bool isTag = isInTag || byte == '<';
        isInTag = isTag && byte != '>';
        count -= !isTag && IsFirstByte(byte) ? 1 : 0;
        // Tags are kept even past the limit, so that opened ones are also closed: one symbol of
        // "a<b>c</b>" gives "a<b></b>". Later bytes of a character leave `count` alone and so
        // share the fate of its first byte.
        if (isTag || count >= 0)
        {
            shown += byte;
        }
    }
    return shown;
}

// Must tell tags and symbols apart just as `FirstSymbols` does, or typing would end too early or
// too late.
int CountSymbols(std::string_view text)
{
    int count = 0;
    bool isInTag = false;
    for (const char byte : text)
    {
        const bool isTag = isInTag || byte == '<';
        isInTag = isTag && byte != '>';
        count += !isTag && IsFirstByte(byte) ? 1 : 0;
    }
    return count;
}
}

ValueTween<float> TypeText(Text& text, std::string value, double seconds)
{
    auto typed = std::make_shared<float>(0);
    // Counted before `value` is moved into the lambda below.
    const auto count = static_cast<float>(CountSymbols(value));
    const auto set = [&text, typed, value = std::move(value)](float symbols)
    {
        *typed = symbols;
        // The fraction is cut off, so at 3.9 three symbols are shown.
        text.Set(FirstSymbols(value, static_cast<int>(symbols)));
    };
    set(0);
    // Linear easing makes the symbols appear at an even pace.
    return TweenValue(text, [typed] { return *typed; }, set, count, seconds).Eased(Ease::Linear);
}
}
