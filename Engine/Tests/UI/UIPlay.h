#pragma once

#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UISystem.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
// A screen of 1080 x 1920 pixels with one canvas and a finger.
class UIPlay : public testing::Test
{
protected:
    static constexpr Vector2 WholeScreen{1080, 1920};

    // `corner` is the lower left one, in pixels from that of the parent.
    template <class T>
    T& Add(const char* name, Vector2 corner, Vector2 size, Node* parent = nullptr)
    {
        T& component = Node::Create(name, parent ? parent : &Root.GetNode()).Add<T>();
        UIElement& element = *component.template Get<UIElement>();
        element.SetAnchors({Vector2(0), Vector2(0)});
        element.SetSize(size);
        element.SetAnchoredPosition(corner);
        return component;
    }

    // A copy of a base template, in the middle of the screen.
    template <class T>
    T& Make(const char* key)
    {
        const auto asset = Game.Get<Assets>().Load<T>(key);
        Game.RunFrame();
        T& copy = Template<T>(asset).Instantiate(Root.GetNode());
        Game.RunFrame();
        return copy;
    }
    static Vector2 MiddleOf(const Component& widget) { return widget.Get<UIElement>()->ScreenCenter(); }

    void Press(Vector2 pixel) { Do(FingerDown{0, pixel}); }
    void MoveTo(Vector2 pixel) { Do(FingerMove{0, pixel}); }
    void Release(Vector2 pixel) { Do(FingerUp{0, pixel}); }
    void Tap(Vector2 pixel)
    {
        Press(pixel);
        Release(pixel);
    }

    void Type(const char* text) { Do(TextEntry{text}); }
    void PressKey(Key key)
    {
        Do(KeyChange{.Code = key, .IsDown = true});
        Do(KeyChange{.Code = key, .IsDown = false});
    }

    Engine Game;
    Canvas& Root = Node::Create("Canvas").Add<Canvas>();

private:
    void Do(InputEvent event)
    {
        Game.Get<Input>().Post(std::move(event));
        Game.RunFrame();
    }
};
}
