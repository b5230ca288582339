#pragma once

#include "Engine/Engine.h"
#include "Engine/UI/PointerDispatcher.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class Button;
class Canvas;
class Control;
class WorldAnchor;
struct DrawList;

enum class TouchKind : std::uint8_t
{
    Press,
    Click,
    Refused, // a press on what is not interactable
};

// All canvases of an engine: their order, their layout, and what lies under a finger.
class UISystem final : public EngineSystem
{
public:
    explicit UISystem(Engine& engine);

    static UISystem& Current() { return Engine::Current().Get<UISystem>(); }

    // The topmost element that catches a touch there, or null.
    UIElement* HitTest(Vector2 pixel);

    // Whether controls take no touch there, because the one before closed what lay above them.
    bool IsEcho(Vector2 pixel) const { return _pointers.IsEcho(pixel); }

    // "ResultUI/_buyHatButton": an element of that name below a node of the first one, at any depth. Active ones come
    // first. One name alone may also be the text of a `UIElementIdentifier`. Null if there is none.
    static UIElement* Find(std::string_view path);

    // Enabled ones, the topmost last.
    const std::vector<Canvas*>& Canvases() const { return _canvases; }

    // For the sounds and vibrations that go with every control. A toggle has its new value.
    Event<Ref<Control>, TouchKind> Touched;
    // A list or carousel moves, whoever moves it.
    Event<> Scrolled;

    // Every click of every button, after the button's own listeners, with a number that grows.
    Event<Ref<Button>, std::uint64_t> Clicked;
    std::uint64_t LastClick = 0;

    // Sizes, positions or the order may have changed: everything is laid out before it is next drawn or touched.
    void MarkChanged() { ++_changeCount; }
    // Another one after each change.
    std::uint64_t Version() const;
    void LayoutIfChanged();

    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    void Add(WorldAnchor& anchor) { _anchors.push_back(&anchor); }
    void Remove(WorldAnchor& anchor) { std::erase(_anchors, &anchor); }
    void ForgetFingersOn(const Node& node) { _pointers.Forget(node); }

private:
    void Draw(DrawList& frame);

    std::vector<Canvas*> _canvases;
    std::vector<WorldAnchor*> _anchors;
    std::uint64_t _changeCount = 1;
    std::uint64_t _laidOutVersion = 0;
    PointerDispatcher _pointers;
    std::size_t _mostShapes = 0; // that a canvas had so far
};
}
