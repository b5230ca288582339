#include "Engine/UI/ModelView.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace Corvalenta
{
namespace
{
constexpr float Depth = 5000;     // of the stages below the world
constexpr float StageHeight = 50; // between one stage and the next
constexpr float FieldOfView = 25;
constexpr float TextureStep = 32;      // pixels: the texture grows in such steps while its element grows smoothly
constexpr float LargestTexture = 2048; // pixels of the longer side

// Reserves places below the world for stages, always the highest free one, because positions lose precision the further
// down they are.
class StageFloors final : public EngineSystem
{
public:
    std::shared_ptr<const int> Take()
    {
        const auto free = std::ranges::find_if(_floors, [](const auto& floor) { return floor.expired(); });
        const auto floor = std::make_shared<const int>(static_cast<int>(free - _floors.begin()));
        (free == _floors.end() ? _floors.emplace_back() : *free) = floor;
        return floor;
    }

private:
    std::vector<std::weak_ptr<const int>> _floors;
};
}

COMPONENT(ModelView, Graphic, _model, _yaw, _pitch, _turnSpeed, _zoom, _radius)

void ModelView::OnCreated()
{
    BuildStage();
    if (_model && !_shown)
    {
        Show(*_model);
    }
}

void ModelView::BuildStage()
{
    if (_stage)
    {
        return;
    }
    _floor = Engine::Current().Get<StageFloors>().Take();
    Node& stage = Node::Create("Stage", &GetNode());
    _stage = stage;
    PlaceStage();
    _turntable = Node::Create("Turntable", &stage);
    _camera = Node::Create("Camera", &stage).Add<Camera>();
    _camera->SetBackground(Color::Clear);
    _camera->SetStage(&stage);
    FitTexture();
}

Node& ModelView::Show(const Template<Node>& model)
{
    // `OnCreated` has not run yet if the view's screen was never open.
    BuildStage();
    if (_shown)
    {
        Destroy(*_shown);
    }
    Node& shown = model.Instantiate(*_turntable);
    _shown = shown;
    shown.SetLocalPose({});
    _sceneCamera = shown.GetBelow<Camera>(Search::All);
    _camera->SetEnabled(!_sceneCamera);
    if (_sceneCamera)
    {
        _sceneCamera->SetStage(_stage.Get());
        _sceneCamera->SetTarget(_texture);
    }
    _isMeasured = false;
    Fit();
    return shown;
}

void ModelView::Fit()
{
    if (_shown)
    {
        PlaceStage();
        _turntable->SetLocalRotation({1, 0, 0, 0});
        _bounds = RendererBounds(*_shown, Search::All);
        _bounds.Center -= _stage->Position();
        // A view that is shown late in a frame is drawn before its first late update.
        Aim();
    }
}

void ModelView::OnLateUpdate()
{
    float& turned = _sway > 0 ? _swayed : _yaw;
    turned += _turnSpeed * static_cast<float>(GetClock().Delta(TimeBase::Unscaled));
    PlaceStage();
    FitTexture();
    if (!_isMeasured)
    {
        // Measuring has to be repeated until it succeeds: a model may create its parts only in `OnStart`, and a view
        // that is about to grow may still have the scale 0.
        if (_bounds.Extents == Vector3(0))
        {
            Fit();
        }
        _isMeasured = GetNode().WorldScale().y != 0;
    }
    Aim();
}

void ModelView::Aim()
{
    if (!_sceneCamera)
    {
        // Models look along the forward axis, as the camera does, so they are turned round to face it.
        const float sway = _sway > 0 ? _sway * std::sin(_swayed / _sway) : 0;
        _turntable->SetLocalRotation(FromEuler(0, 180 + _yaw + sway, 0));
        PlaceCamera();
    }
}

// Keeps the stage at its original size, whatever the scale of the UI, and so far below the world that its colliders
// meet nothing.
void ModelView::PlaceStage()
{
    const auto floor = static_cast<float>(*_floor);
    const float elementScale = GetNode().WorldScale().y;
    _stage->SetLocalScale(elementScale != 0 ? 1 / elementScale : 1);
    _stage->SetWorldPose({{0, -Depth - StageHeight * floor, 0}});
}

void ModelView::PlaceCamera()
{
    const float radius = std::max(glm::length(_bounds.Extents), 0.01f);
    const float narrowness =
        std::min(1.0f, static_cast<float>(_texture->Size.x) / static_cast<float>(_texture->Size.y));
    // A sphere just fits into the picture at the distance radius / sin(half the angle). The camera stands a little
    // nearer, because hardly any model fills the sphere around its box.
    const float distance =
        0.92f * radius / std::sin(glm::radians(FieldOfView / 2)) / (narrowness * std::max(_zoom, 0.01f));
    const Quaternion sight = FromEuler(_pitch, 0, 0);
    const Vector3 middle = _stage->Position() + _turntable->LocalRotation() * _bounds.Center;
    _camera->SetLens({.FieldOfView = FieldOfView, .Near = distance * 0.1f, .Far = distance * 2});
    _camera->GetNode().SetWorldPose({middle - sight * Axis::Forward * distance, sight});
}

void ModelView::FitTexture()
{
    const Vector2 pixels = glm::max(Get<UIElement>()->ScreenRect().Size, Vector2(1));
    const float longer = std::max(pixels.x, pixels.y);
    constexpr float slack = 0.01f; // steps: a rounding error does not make the texture grow
    // Both sides are scaled by the same factor, or the picture would be distorted.
    const float scale = std::min(CeilToInt(longer / TextureStep - slack) * TextureStep, LargestTexture) / longer;
    const Vector2Int size{std::max(RoundToInt(pixels.x * scale), 1), std::max(RoundToInt(pixels.y * scale), 1)};
    if (!_texture || _texture->Size != size)
    {
        _texture = std::make_shared<const RenderTexture>(size);
        _camera->SetTarget(_texture);
        if (_sceneCamera)
        {
            _sceneCamera->SetTarget(_texture);
        }
    }
}

void ModelView::Paint(Painter& painter, const Rect& area) const
{
    painter.Texture(area, _texture, {.Tint = GetColor(), .Radius = _radius});
}
}
