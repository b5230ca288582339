#pragma once

#include "Engine/Tweens/Tween.h"

#include <string>

namespace Corvalenta
{
class Graphic;
class Image;
class Node;
class ScrollView;
class Slider;
class Text;
class UIElement;
class UIGroup;

// What `FadeTo` accepts. Fading a node or an element fades everything below it too.
class FadedThing
{
public:
    FadedThing(UIGroup& group);
    FadedThing(Graphic& graphic);
    FadedThing(Node& node);
    FadedThing(UIElement& element);

    const Object& Target() const { return *_target; }
    float Opacity() const;
    void SetOpacity(float opacity) const;

private:
    const Object* _target;
    UIGroup* _group = nullptr;
    Graphic* _graphic = nullptr;
};

// Tweens for UI elements, which work like those of `NodeTweens.h`.
ValueTween<float> FadeTo(FadedThing thing, float opacity, double seconds);
ValueTween<Color> ColorTo(Graphic& graphic, Color color, double seconds);
ValueTween<Color> ColorTo(UIGroup& group, Color tint, double seconds);
ValueTween<float> FillTo(Image& image, float share, double seconds);
ValueTween<float> SlideTo(Slider& slider, float value, double seconds);
// The position is an offset from the place that the anchors give (see `UIElement::AnchoredPosition`).
ValueTween<Vector2> AnchoredMoveTo(UIElement& element, Vector2 position, double seconds);
ValueTween<float> AnchoredMoveXTo(UIElement& element, float x, double seconds);
ValueTween<float> AnchoredMoveYTo(UIElement& element, float y, double seconds);
// The position is that of `ScrollView::Position`: 0 is left and bottom, 1 right and top.
ValueTween<Vector2> ScrollTo(ScrollView& view, Vector2 position, double seconds);

// Counts a shown number up or down. `format` is a text such as "{} coins".
ValueTween<int> CountTo(Text& text, int from, int to, double seconds, std::string format = "{}");
// Lets a text appear letter by letter. A tag such as <b> is never shown in parts.
ValueTween<float> TypeText(Text& text, std::string value, double seconds);
}
