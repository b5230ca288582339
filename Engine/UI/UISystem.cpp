#include "Engine/UI/UISystem.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/World.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/CanvasPainter.h"
#include "Engine/UI/UIElementIdentifier.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/WorldToUI.h"
#include "Engine/Window/Screen.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
// The way from the first scene to a node, by indexes: sorts nodes as the tree lists them.
std::vector<std::ptrdiff_t> PlaceInTree(const Node& node)
{
    std::vector<std::ptrdiff_t> place;
    for (const Node* at = &node; at; at = at->Parent())
    {
        place.push_back(at->SiblingIndex());
    }
    const std::vector<Scene> scenes = Scene::All();
    place.push_back(std::ranges::find(scenes, node.GetScene()) - scenes.begin());
    std::ranges::reverse(place);
    return place;
}

// Returns the topmost element at that point, on the node or below it. Later siblings are drawn over earlier ones and
// children over their parent, so they are asked first.
UIElement* FindTouched(const Node& node, Vector2 pixel, Vector3 point)
{
    const UIElement* element = nullptr;
    for (Component* component : node.Components())
    {
        if (!component->IsActive())
        {
            continue;
        }
        const auto* group = dynamic_cast<const UIGroup*>(component);
        const auto* filter = dynamic_cast<const ITouchFilter*>(component);
        if ((group && group->LetsTouchesThrough()) || (filter && !filter->CatchesAt(pixel)))
        {
            return nullptr;
        }
        if (const auto* found = dynamic_cast<const UIElement*>(component))
        {
            element = found;
        }
    }
    for (int i = node.ChildCount() - 1; i >= 0; --i)
    {
        const Node& child = node.Child(i);
        if (child.IsActive() && !child.Get<Canvas>())
        {
            if (UIElement* found = FindTouched(child, pixel, point))
            {
                return found;
            }
        }
    }
    const Vector3 scale = node.WorldScale();
    const bool isTouched = element && scale.x != 0 && scale.y != 0 &&
                           element->LocalRect().Contains(Vector2(node.ToLocalPoint(point))) &&
                           element->CatchesTouches();
    return isTouched ? const_cast<UIElement*>(element) : nullptr;
}

// Finds the elements of the path's last name, in the order of the tree. Each name may lie at any depth below the one
// before.
void FindNodes(const Node& node, std::string_view path, std::vector<UIElement*>& found)
{
    const std::size_t slash = path.find('/');
    const bool isNamed = node.Name() == path.substr(0, slash);
    if (isNamed && slash == path.npos)
    {
        if (UIElement* element = node.Get<UIElement>())
        {
            found.push_back(element);
        }
    }
    const std::string_view rest = isNamed && slash != path.npos ? path.substr(slash + 1) : path;
    for (const Node* child : node.Children())
    {
        FindNodes(*child, rest, found);
    }
}

// Canvases in front of a camera have to follow it, because the camera may have moved or changed its lens.
void FitToCameras(const std::vector<Canvas*>& canvases)
{
    for (Canvas* canvas : canvases)
    {
        if (canvas->Mode() == CanvasMode::Camera && canvas->FillsScreen())
        {
            canvas->FitToScreen();
        }
    }
}
}

UISystem::UISystem(Engine& engine) : _pointers(*this, engine.Get<Input>())
{
    engine.Get<Input>().IsOverUI = [this](Vector2 pixel) { return HitTest(pixel) != nullptr; };
    engine.Get<Screen>().Size.OnChange(engine.EndToken(), [this] { MarkChanged(); });
    engine.OnPhase(Phase::WorldWidgets,
                   [this]
                   {
                       // Canvases have to follow their cameras first, because each canvas moves the anchored elements
                       // on it along.
                       FitToCameras(_canvases);
                       std::ranges::for_each(_anchors, &WorldAnchor::Update);
                       LayoutIfChanged();
                   });
    engine.Get<Drawing>().OnDraw([this](DrawList& frame) { Draw(frame); });
}

void UISystem::Remove(Canvas& canvas)
{
    std::erase(_canvases, &canvas);
    _pointers.NoteClosed(canvas);
}

void UISystem::Add(Canvas& canvas)
{
    _canvases.push_back(&canvas);
    MarkChanged();
}

// Both numbers only grow, so their sum differs after every change.
std::uint64_t UISystem::Version() const
{
    return _changeCount + World::Current().TreeVersion();
}

void UISystem::LayoutIfChanged()
{
    FitToCameras(_canvases);
    const std::uint64_t version = Version();
    if (std::exchange(_laidOutVersion, version) == version)
    {
        return;
    }
    std::vector<std::pair<std::vector<std::ptrdiff_t>, Canvas*>> order;
    for (Canvas* canvas : _canvases)
    {
        canvas->Get<UIElement>()->Layout();
        auto& rank = order.emplace_back(PlaceInTree(canvas->GetNode()), canvas).first;
        // The mode counts first, then the sorting order, then the place in the tree.
        rank.insert(rank.begin(), {canvas->Mode() == CanvasMode::Overlay, canvas->SortingOrder()});
    }
    std::ranges::sort(order);
    std::ranges::transform(order, _canvases.begin(), [](const auto& entry) { return entry.second; });
}

void UISystem::Draw(DrawList& frame)
{
    LayoutIfChanged();
    for (const Canvas* canvas : _canvases)
    {
        if (!canvas->IsShown())
        {
            continue;
        }
        ShapeLayer layer;
        layer.Shapes.reserve(_mostShapes);
        PaintCanvas(*canvas, Drawing::Current().GetFonts(), layer, frame);
        _mostShapes = std::max(_mostShapes, layer.Shapes.size());
        frame.Canvases.push_back({std::move(layer)});
    }
}

UIElement* UISystem::HitTest(Vector2 pixel, const Canvas* cover)
{
    LayoutIfChanged();
    // Without a cover, the search begins with the topmost canvas.
    for (auto i = std::ranges::find(_canvases, cover) - _canvases.begin(); i-- > 0;)
    {
        const Canvas& canvas = *_canvases[i];
        const bool canBeTouched = canvas.IsShown() && !DoGroupsLetTouchesThrough(canvas.GetNode());
        if (UIElement* found = canBeTouched ? FindTouched(canvas.GetNode(), pixel, canvas.ToWorld(pixel)) : nullptr)
        {
            return found;
        }
    }
    return nullptr;
}

UIElement* UISystem::Find(std::string_view path)
{
    std::vector<UIElement*> found;
    if (path.find('/') == path.npos)
    {
        for (const UIElementIdentifier* identifier : UIElementIdentifier::FindAll(path))
        {
            found.push_back(identifier->Get<UIElement>());
        }
    }
    else
    {
        for (const Scene& scene : Scene::All())
        {
            for (const Node* root : scene.Roots())
            {
                FindNodes(*root, path, found);
            }
        }
    }
    const auto shown =
        std::ranges::find_if(found, [](const UIElement* element) { return element && element->GetNode().IsActive(); });
    return shown != found.end() ? *shown : found.empty() ? nullptr : found.front();
}
}
