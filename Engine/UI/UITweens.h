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

// What `FadeTo` can fade. A node, or an element, fades with everything below it.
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

// Like those of `NodeTweens.h`, for what only the UI has.
ValueTween<float> FadeTo(FadedThing thing, float opacity, double seconds);
ValueTween<Color> ColorTo(Graphic& graphic, Color color, double seconds);
ValueTween<Color> ColorTo(UIGroup& group, Color tint, double seconds);
ValueTween<float> FillTo(Image& image, float share, double seconds);
ValueTween<float> SlideTo(Slider& slider, float value, double seconds);
// From where the anchors put the element.
ValueTween<Vector2> AnchoredMoveTo(UIElement& element, Vector2 position, double seconds);
ValueTween<float> AnchoredMoveXTo(UIElement& element, float x, double seconds);
ValueTween<float> AnchoredMoveYTo(UIElement& element, float y, double seconds);
// 0 is left and bottom, 1 right and top.
ValueTween<Vector2> ScrollTo(ScrollView& view, Vector2 position, double seconds);

// Shows whole numbers from one to another, in a text such as "{} coins".
ValueTween<int> CountTo(Text& text, int from, int to, double seconds, std::string format = "{}");
// Lets a text appear letter by letter. Its tags are never cut.
ValueTween<float> TypeText(Text& text, std::string value, double seconds);
}
