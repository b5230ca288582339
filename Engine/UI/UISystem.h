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
    Refused, // a press on a control that is not interactable
};

// Knows all canvases, keeps their order and layout up to date, and finds what lies under a finger.
class UISystem final : public EngineSystem
{
public:
    explicit UISystem(Engine& engine);

    static UISystem& Current() { return Engine::Current().Get<UISystem>(); }

    // The topmost element that catches a touch at that pixel, or null. With a `cover`, only canvases below it count.
    UIElement* HitTest(Vector2 pixel, const Canvas* cover = nullptr);

    // Whether controls ignore a touch at that pixel, because it probably belongs to a row of quick taps, one of which
    // has closed a screen. Areas for steering are no controls: one that acts on a mere press has to ask.
    bool IsEcho(Vector2 pixel) const { return _pointers.IsEcho(pixel); }

    // Finds an element by a path or an identifier; null if there is none. The path "ResultUI/_buyHatButton" finds an
    // element of the second name anywhere below a node of the first name. A text without a slash is the id of a
    // `UIElementIdentifier`. Active elements are preferred.
    static UIElement* Find(std::string_view path);

    // All enabled canvases, the topmost last.
    const std::vector<Canvas*>& Canvases() const { return _canvases; }

    // Raised for every touch of a control, so that all controls get their sounds and vibrations in one place. When a
    // toggle reports its click, it has its new value already.
    Event<Ref<Control>, TouchKind> Touched;
    // Raised whenever a scroll view or carousel moves, by a finger or by code.
    Event<> Scrolled;

    // Raised for every click of every button, after the button's own listeners. The number grows with each click.
    Event<Ref<Button>, std::uint64_t> Clicked;
    std::uint64_t LastClick = 0;

    // Call this after a change of sizes, positions or the order of canvases: everything is laid out again before it is
    // next drawn or touched.
    void MarkChanged() { ++_changeCount; }
    // A number that grows with every change of the UI or of the node tree.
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
    std::size_t _mostShapes = 0; // the highest number of shapes that a canvas had so far; saves memory allocations
};
}
