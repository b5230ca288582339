#include "Engine/UI/CanvasPainter.h"

#include "Engine/Drawing/Painter.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIComponent.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/Window/Screen.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
namespace
{
// Shadows and outlines reach that far beyond their element.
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

class CanvasPainter
{
public:
    CanvasPainter(const Canvas& canvas, const Fonts& fonts, ShapeLayer& layer)
        : _brush(fonts, layer),
          _toScreen(ScreenMatrix(canvas.Outermost())),
          _screen{Vector2(0), Screen::Current().Size.Get()}
    {
    }

    // `effects` moves and scales the picture on the screen, without the element's knowledge.
    void Paint(const Node& node, Matrix4 effects, float opacity, float faded)
    {
        const UIElement* element = node.Get<UIElement>();
        const Matrix4 place = _toScreen * node.WorldMatrix();
        PaintState state{.Area = element ? element->LocalRect() : Rect(),
                         .Matrix = effects * place,
                         .Opacity = opacity,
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
            PaintParts(state);
            PaintParticles(node, state);
            PaintChildren(node, state, place);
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
        _brush.SetTint({1, 1, 1, state.Opacity});
        _brush.SetFaded(state.Faded);
        for (const UIComponent* part : _parts)
        {
            part->Paint(_brush, state.Area);
        }
    }

    // They fly where they were thrown, whatever becomes of the element.
    void PaintParticles(const Node& node, const PaintState& state)
    {
        if (const auto* emitter = node.Get<ParticleEmitter>())
        {
            _brush.SetMatrix(_toScreen);
            _brush.SetTint({1, 1, 1, state.Opacity});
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
                Paint(*child, effects, state.Opacity, state.Faded);
            }
        }
        if (state.Clip)
        {
            _brush.PopClip();
        }
    }

    Painter _brush;
    Matrix4 _toScreen;
    Rect _screen;
    std::vector<const UIComponent*> _parts; // of the node being drawn
};
}

void PaintCanvas(const Canvas& canvas, const Fonts& fonts, ShapeLayer& layer)
{
    CanvasPainter(canvas, fonts, layer)
        .Paint(canvas.GetNode(), Matrix4(1), OpacityOfGroups(canvas.GetNode().Parent()), 0);
}
}
