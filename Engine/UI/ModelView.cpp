#include "Engine/UI/ModelView.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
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
constexpr int TextureStep = 32; // the texture does not follow every pixel while its element grows

// Hands out the highest floor that nobody holds: numbers lose precision with every floor further down.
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

COMPONENT(ModelView, Graphic, _model, _yaw, _pitch, _turnSpeed, _zoom)

void ModelView::OnCreated()
{
    _floor = Engine::Current().Get<StageFloors>().Take();
    Node& stage = Node::Create("Stage", &GetNode());
    _stage = stage;
    PlaceStage();
    _turntable = Node::Create("Turntable", &stage);
    _camera = Node::Create("Camera", &stage).Add<Camera>();
    _camera->SetBackground(Color::Clear);
    FitTexture();
    if (_model)
    {
        Show(*_model);
    }
}

Node& ModelView::Show(const Template<Node>& model)
{
    if (_shown)
    {
        Destroy(*_shown);
    }
    Node& shown = model.Instantiate(*_turntable);
    _shown = shown;
    shown.SetLocalPose({});
    Fit();
    return shown;
}

void ModelView::Fit()
{
    if (_shown)
    {
        _turntable->SetLocalRotation({1, 0, 0, 0});
        _bounds = RendererBounds(*_shown, Search::All);
        _bounds.Center -= _stage->Position();
    }
}

void ModelView::OnLateUpdate()
{
    _yaw += _turnSpeed * static_cast<float>(GetClock().Delta(TimeBase::Unscaled));
    PlaceStage();
    // Models look ahead as the camera does; the sun shines from behind it.
    _turntable->SetLocalRotation(FromEuler(0, 180 + _yaw, 0));
    FitTexture();
    PlaceCamera();
}

// Unscaled, and where a bent world is still level.
void ModelView::PlaceStage()
{
    const Vector3 level = Drawing::Current().Bend.Pivot;
    const auto floor = static_cast<float>(*_floor);
    const float elementScale = GetNode().WorldScale().y;
    _stage->SetLocalScale(elementScale != 0 ? 1 / elementScale : 1);
    _stage->SetWorldPose({{level.x, -Depth - StageHeight * floor, level.z}});
}

void ModelView::PlaceCamera()
{
    const float radius = std::max(glm::length(_bounds.Extents), 0.01f);
    const float narrowness =
        std::min(1.0f, static_cast<float>(_texture->Size.x) / static_cast<float>(_texture->Size.y));
    const float distance =
        0.92f * radius / std::sin(glm::radians(FieldOfView / 2)) / (narrowness * std::max(_zoom, 0.01f));
    const Quaternion sight = FromEuler(_pitch, 0, 0);
    const Vector3 middle = _stage->Position() + _turntable->LocalRotation() * _bounds.Center;
    _camera->SetLens({.FieldOfView = FieldOfView, .Near = distance * 0.1f, .Far = distance * 2});
    _camera->GetNode().SetWorldPose({middle - sight * Axis::Forward * distance, sight});
}

void ModelView::FitTexture()
{
    const Vector2 pixels = Get<UIElement>()->ScreenRect().Size;
    const auto round = [](float length)
    { return std::clamp(static_cast<int>(std::ceil(length / TextureStep)) * TextureStep, TextureStep, 2048); };
    const Vector2Int size{round(pixels.x), round(pixels.y)};
    if (!_texture || _texture->Size != size)
    {
        _texture = std::make_shared<const RenderTexture>(size);
        _camera->SetTarget(_texture);
    }
}

void ModelView::Paint(Painter& painter, const Rect& area) const
{
    painter.Texture(area, _texture, {.Tint = GetColor()});
}
}
