#include "Engine/UI/CanvasPainter.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIComponent.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <utility>

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
namespace
{
// How far shadows and outlines may reach beyond their element, in pixels. Elements further outside of the screen are
// not painted.
constexpr float Overhang = 100;

// From the world positions of a canvas's nodes to pixels. Its plane is parallel to the screen, so that lines stay
// parallel whatever the camera.
Matrix4 ScreenMatrix(const Canvas& canvas)
{
    if (!canvas.GetCamera())
    {
        return Matrix4(1);
    }
    const Matrix4 world = canvas.GetNode().WorldMatrix();
    const Vector2 origin = canvas.ToScreen(canvas.GetNode().Position());
    const Vector3 scale(Vector2(canvas.ScaleFactor()), 1);
    return glm::scale(glm::translate(Matrix4(1), {origin, 0}), scale) * glm::inverse(world);
}

Rect Intersection(const Rect& a, const Rect& b)
{
    const Vector2 min = glm::max(a.Min, b.Min);
    return {min, glm::max(glm::min(a.Max(), b.Max()) - min, Vector2(0))};
}

// The pixels that a shape may touch, blurred edges and outlines included, and one more on each side.
Rect Reach(const Shape& shape, const Fonts& fonts)
{
    Rect area{-shape.HalfSize, shape.HalfSize * 2.0f};
    float margin = shape.Softness * 0.5f;
    if (shape.Kind == ShapeKind::Symbol)
    {
        area = fonts.Extents(shape.Symbol);
        margin = shape.Outline;
    }
    const Vector2 center = shape.Center + shape.Right * area.Center().x + shape.Up * area.Center().y;
    const Vector2 half = area.Size * 0.5f + margin;
    const Vector2 reach = glm::abs(shape.Right) * half.x + glm::abs(shape.Up) * half.y + 1.0f;
    return {center - reach, reach * 2.0f};
}

class CanvasPainter
{
public:
    CanvasPainter(const Canvas& canvas, const Fonts& fonts, ShapeLayer& layer, DrawList& frame)
        : _fonts(fonts),
          _layer(layer),
          _frame(frame),
          _brush(fonts, layer),
          _toScreen(ScreenMatrix(canvas.Outermost())),
          _screen{Vector2(0), Screen::Current().Size.Get()}
    {
    }

    // `effects` moves and scales the picture on the screen, without the element's knowledge.
    void Paint(const Node& node, Matrix4 effects, float opacity, Color tint, float faded)
    {
        const UIElement* element = node.Get<UIElement>();
        const Matrix4 place = _toScreen * node.WorldMatrix();
        PaintState state{.Area = element ? element->LocalRect() : Rect(),
                         .Matrix = effects * place,
                         .Opacity = opacity,
                         .Tint = tint,
                         .Faded = faded};
        _parts.clear();
        for (const Component* component : node.Components())
        {
            const auto* part = component->IsActive() ? dynamic_cast<const UIComponent*>(component) : nullptr;
            if (part)
            {
                part->Prepare(state);
                _parts.push_back(part);
            }
        }
        const bool isFlat = glm::determinant(glm::mat2(state.Matrix)) == 0;
        if (state.Opacity > 0 && !isFlat)
        {
            // A faded control usually stays faded for long, and a texture for each of them would cost too much time. So
            // their opacity is applied to each shape.
            const float groupOpacity = state.Faded > 0 ? 1 : std::exchange(state.Opacity, 1.0f);
            const std::size_t first = _layer.Shapes.size();
            PaintParts(state);
            PaintParticles(node, state);
            PaintChildren(node, state, place);
            if (groupOpacity < 1)
            {
                Fade(first, groupOpacity);
            }
        }
    }

private:
    void PaintParts(const PaintState& state)
    {
        const Vector2 center = state.Matrix * Vector4(state.Area.Center(), 0, 1);
        const Vector2 reach = (glm::abs(Vector2(state.Matrix[0])) * state.Area.Size.x +
                               glm::abs(Vector2(state.Matrix[1])) * state.Area.Size.y) *
                                  0.5f +
                              Overhang;
        if (!_screen.Overlaps({center - reach, reach * 2.0f}))
        {
            return;
        }
        _brush.SetMatrix(state.Matrix);
        _brush.SetTint(state.Tint.WithAlpha(state.Opacity));
        _brush.SetFaded(state.Faded);
        for (const UIComponent* part : _parts)
        {
            part->Paint(_brush, state.Area);
        }
    }

    // Particles keep their place on the screen, even if the element that has thrown them moves.
    void PaintParticles(const Node& node, const PaintState& state)
    {
        if (const auto* emitter = node.Get<ParticleEmitter>())
        {
            _brush.SetMatrix(_toScreen);
            _brush.SetTint(state.Tint.WithAlpha(state.Opacity));
            emitter->Paint(_brush);
        }
    }

    void PaintChildren(const Node& node, const PaintState& state, const Matrix4& place)
    {
        if (state.Clip)
        {
            _brush.SetMatrix(state.Matrix);
            _brush.PushClip(state.Clip->Area, state.Clip->Radius);
        }
        const Matrix4 effects = state.Matrix * glm::inverse(place);
        for (const Node* child : node.Children())
        {
            // A canvas below this one is drawn in its own turn.
            if (child->IsActive() && !child->Get<Canvas>())
            {
                Paint(*child, effects, state.Opacity, state.Tint, state.Faded);
            }
        }
        if (state.Clip)
        {
            _brush.PopClip();
        }
    }

    // Makes all shapes from `first` on see-through as one picture, so that lower ones don't shine through those above
    // them.
    void Fade(std::size_t first, float opacity)
    {
        const auto begin = _layer.Shapes.begin() + static_cast<std::ptrdiff_t>(first);
        if (_layer.Shapes.end() - begin == 1)
        {
            for (Color* color : {&begin->Top, &begin->Bottom, &begin->OutlineTint})
            {
                color->A *= opacity;
            }
            return;
        }
        ShapeLayer shapes{{std::make_move_iterator(begin), std::make_move_iterator(_layer.Shapes.end())}, _layer.Clips};
        _layer.Shapes.erase(begin, _layer.Shapes.end());
        const Rect area = SeenArea(shapes);
        if (area.Size.x <= 0 || area.Size.y <= 0)
        {
            return;
        }
        std::ranges::for_each(shapes.Shapes, [&](Shape& shape) { shape.Center -= area.Min; });
        std::ranges::for_each(shapes.Clips, [&](ShapeClip& clip) { clip.Area.Min -= area.Min; });
        const auto picture = std::make_shared<const RenderTexture>(Vector2Int(area.Size));
        _frame.Canvases.push_back({std::move(shapes), picture});
        _brush.SetMatrix(Matrix4(1));
        _brush.SetFaded(0);
        _brush.SetTint({1, 1, 1, opacity});
        _brush.Texture(area, picture);
    }

    // The visible area of the layer's shapes, rounded outwards to whole pixels.
    Rect SeenArea(const ShapeLayer& layer) const
    {
        Vector2 min = _screen.Max();
        Vector2 max = _screen.Min;
        for (const Shape& shape : layer.Shapes)
        {
            Rect seen = shape.Kind == ShapeKind::Hole ? _screen : Intersection(_screen, Reach(shape, _fonts));
            seen = shape.Clip >= 0 ? Intersection(seen, layer.Clips[shape.Clip].Area) : seen;
            if (seen.Size.x > 0 && seen.Size.y > 0)
            {
                min = glm::min(min, glm::floor(seen.Min));
                max = glm::max(max, glm::ceil(seen.Max()));
            }
        }
        return {min, glm::max(max - min, Vector2(0))};
    }

    const Fonts& _fonts;
    ShapeLayer& _layer;
    DrawList& _frame;
    Painter _brush;
    Matrix4 _toScreen;
    Rect _screen;
    std::vector<const UIComponent*> _parts; // of the node being drawn
};
}

void PaintCanvas(const Canvas& canvas, const Fonts& fonts, ShapeLayer& layer, DrawList& frame)
{
    CanvasPainter(canvas, fonts, layer, frame)
        .Paint(canvas.GetNode(), Matrix4(1), OpacityOfGroups(canvas.GetNode().Parent()), Color::White, /*faded=*/0);
}
}
