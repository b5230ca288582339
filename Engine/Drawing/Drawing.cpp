/*
 * Gathers a frame from the registered cameras, environments and renderers and passes it to the
 * device that draws it. `Collect` only builds the list and needs no device; `ShowFrame` and
 * `Capture` drop what a screen-filling canvas covers and draw the rest. Stages are collected
 * before the main world, because they mark the renderers that the main world must leave out. The
 * device is opened by `BeginShowing`, or on demand by `SetQuality` and `Capture`, and is replaced
 * when the quality changes.
 */
#include "Engine/Drawing/Drawing.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/Environment.h"
#include "Engine/Drawing/Fonts.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <algorithm>
#include <chrono>
#include <ranges>

namespace Corvalenta
{
namespace
{
DrawnCamera DrawnCameraOf(const Camera& camera)
{
    return {.View = camera.ShownPose(),
            .Projection = camera.Projection(),
            .LayerMask = camera.LayerMask(),
            .Viewport = camera.Viewport(),
            .Background = camera.Background(),
            .KeepsPicture = camera.KeepsPicture(),
            .Target = camera.Target(),
            .Shows = camera.Shows()};
}

// The depth camera goes first, because the device fills textures in the order of their first use
// and the screen last. It keeps the default viewport, so the depths fill their whole texture.
void AddCamera(DrawList& frame, const Camera& camera)
{
    if (auto texture = camera.DepthTexture())
    {
        frame.Cameras.push_back({.View = camera.ShownPose(),
                                 .Projection = camera.Projection(),
                                 .LayerMask = camera.LayerMask(),
                                 .Target = std::move(texture),
                                 .Shows = CameraPicture::Depth});
    }
    frame.Cameras.push_back(DrawnCameraOf(camera));
}

bool CoversScreen(const Shape& shape, Vector2 screenSize)
{
    constexpr float roundingError = 0.01f; // in pixels
    const bool isSolid = shape.Kind == ShapeKind::Box && shape.Top.A >= 1 && shape.Bottom.A >= 1 &&
                         shape.Fill.Share >= 1 && shape.Outline == 0;
    const bool isPlain =
        shape.Radius == 0 && shape.Softness == 0 && shape.Clip < 0 && shape.Right.y == 0 && shape.Up.x == 0;
    const Vector2 reach = shape.HalfSize * glm::abs(Vector2(shape.Right.x, shape.Up.y)) + roundingError;
    // The distance from the shape's center to the farther screen edge on each axis. On a screen of
    // 1920 by 1080, a centered box needs half sizes of 960 and 540; with its center at x = 1000,
    // it needs 1000 across.
    const Vector2 farthestCorner = glm::max(shape.Center, screenSize - shape.Center);
    return isSolid && isPlain && reach.x >= farthestCorner.x && reach.y >= farthestCorner.y;
}

// The scene of a game stays below a menu that covers the whole screen, and menus below the next menu. Drawing what
// nobody can see would cost much time, so everything below the topmost canvas that fills the screen is left out.
DrawList WithoutCovered(DrawList frame, Vector2 screenSize)
{
    // Whatever has a target stays, since a remaining canvas may show that texture.
    const auto isOnScreen = [](const auto& drawn) { return !drawn.Target; };
    const auto covers = [screenSize](const Shape& shape) { return CoversScreen(shape, screenSize); };
    for (auto cover = frame.Canvases.rbegin(); cover != frame.Canvases.rend(); ++cover)
    {
        if (isOnScreen(*cover) && std::ranges::any_of(cover->Shapes.Shapes, covers))
        {
            // `base()` points one past the canvas found, so `std::prev` leads to the cover itself.
            // If canvas 1 of 0, 1 and 2 is the cover, only 0 is removed. Erasing invalidates
            // `cover`, so the loop has to end here.
            const auto first = std::prev(cover.base());
            frame.Canvases.erase(std::remove_if(frame.Canvases.begin(), first, isOnScreen), first);
            std::erase_if(frame.Cameras, isOnScreen);
            break;
        }
    }
    return frame;
}
}

Drawing::Drawing(Engine& engine) : _engine(engine) {}

Drawing::~Drawing() = default;

const Fonts& Drawing::GetFonts()
{
    if (!_fonts)
    {
        _fonts = std::make_unique<Fonts>();
        for (const std::string& problem : _fonts->Problems())
        {
            LogWarning("{}", problem);
        }
    }
    return *_fonts;
}

void Drawing::Add(Renderer& renderer)
{
    renderer._drawingIndex = _renderers.size();
    _renderers.push_back(&renderer);
}

// Moves the last renderer into the gap, which needs no search but changes the order: A, B, C
// without A becomes C, B. The renderer must be registered, as its index is used unchecked.
void Drawing::Remove(Renderer& renderer)
{
    Renderer* last = _renderers.back();
    _renderers[renderer._drawingIndex] = last;
    last->_drawingIndex = renderer._drawingIndex;
    _renderers.pop_back();
}

void Drawing::ShareTexture(std::string name, std::weak_ptr<const RenderTexture> texture)
{
    _sharedTextures.insert_or_assign(std::move(name), std::move(texture));
}

std::shared_ptr<const RenderTexture> Drawing::SharedTexture(const std::string& name) const
{
    const auto found = _sharedTextures.find(name);
    return found != _sharedTextures.end() ? found->second.lock() : nullptr;
}

DrawList Drawing::Collect() const
{
    DrawList frame;
    frame.Bend = ShownBend();
    frame.Surroundings = SurroundingsOf(nullptr);
    AddCameras(frame);
    std::vector<bool> isStaged(_renderers.size());
    // Has to come before the loop over all renderers, which relies on the finished marks.
    for (const Camera* camera : _cameras)
    {
        if (camera->Stage())
        {
            frame.Stages.push_back(CollectStage(*camera, isStaged));
        }
    }
    frame.Meshes.reserve(2 * _renderers.size());
    for (const Renderer* renderer : _renderers)
    {
        if (!isStaged[renderer->_drawingIndex])
        {
            renderer->Draw(frame);
        }
    }
    for (const auto& fill : _fills)
    {
        fill(frame);
    }
    return frame;
}

DrawList Drawing::CollectStage(const Camera& camera, std::vector<bool>& isStaged) const
{
    DrawList stage;
    stage.Surroundings = SurroundingsOf(camera.Stage());
    // Not `AddCamera`: with a second camera for depths, `LookAlike` would return false each time,
    // and the device would take the stage for changed in every frame.
    stage.Cameras.push_back(DrawnCameraOf(camera));
    for (const Renderer* renderer : camera.Stage()->GetAllBelow<Renderer>(Search::Active))
    {
        if (renderer->IsActive())
        {
            renderer->Draw(stage);
            isStaged[renderer->_drawingIndex] = true;
        }
    }
    return stage;
}

Surroundings Drawing::SurroundingsOf(const Node* stage) const
{
    // The environment registered last wins. Each one belongs to the stage of the first camera
    // whose stage holds it, or to the main world if there is none, so a null `stage` matches only
    // environments outside all stages. Without a match, default surroundings apply.
    for (const Environment* environment : _environments | std::views::reverse)
    {
        const auto holdsIt = [environment](const Camera* camera)
        { return camera->Stage() && environment->GetNode().IsBelow(*camera->Stage()); };
        const auto holder = std::ranges::find_if(_cameras, holdsIt);
        const Node* const stageAround = holder != _cameras.end() ? (*holder)->Stage() : nullptr;
        if (stageAround == stage)
        {
            return environment->GetSurroundings();
        }
    }
    return {};
}

void Drawing::AddCameras(DrawList& frame) const
{
    std::vector<Camera*> cameras = _cameras;
    // Being stable, the sort keeps cameras of equal order in the order in which they were enabled.
    std::ranges::stable_sort(cameras, {}, &Camera::Order);
    for (const Camera* camera : cameras)
    {
        // Such a camera would add nothing to the picture. Without any camera for a target, the
        // device skips the world pass there.
        const bool onlyCarriesCanvases = camera->KeepsPicture() && camera->LayerMask() == 0;
        if (!onlyCarriesCanvases && !camera->Stage())
        {
            AddCamera(frame, *camera);
        }
    }
}

void Drawing::OpenHiddenWindow()
{
    _hiddenWindow = std::make_unique<Window>(WindowOptions{
        .Title = _engine.GetPlatform().ProductName(), .Size = _engine.Get<Screen>().Size, .IsHidden = true});
}

void Drawing::BeginShowing()
{
    OpenDevice(DrawingQuality::Fine);
}

void Drawing::OpenDevice(DrawingQuality quality)
{
    _quality = quality;
    // Destroys the old device before the new one is built; the assignment alone would keep both
    // alive for a while.
    _device.reset();
    _device = std::make_unique<DrawingDevice>(GetFonts(), quality,
                                              [](const std::string& problem) { LogError("{}", problem); });
}

// Without a graphics processor, large windows are drawn too slowly to play. Once drawing lags half a second behind
// in all, faster frames making up for slower ones, it switches to the simpler quality for good.
void Drawing::WatchSpeed(double drawingSeconds)
{
    constexpr double longestDrawing = 0.018; // seconds, a little more than a frame has at 60 a second
    constexpr double patience = 0.5;
    // A frame of 28 ms adds 10 ms, so about 50 of them in a row use up the patience, while one of
    // 10 ms takes 8 ms off. The floor of 0 keeps fast frames from saving up credit against later
    // slow ones.
    _lateness = std::max(0.0, _lateness + drawingSeconds - longestDrawing);
    if (_quality == DrawingQuality::Fine && _lateness > patience)
    {
        LogInfo("Drawing is slow here: edges and shadows get simpler.");
        OpenDevice(DrawingQuality::Fast);
    }
}

void Drawing::ShowFrame()
{
    using Clock = std::chrono::steady_clock;
    const Vector2Int size = _engine.Get<Screen>().Size;
    const DrawList frame = WithoutCovered(Collect(), size);
    // The clock starts after collecting, so slow game code doesn't lower the drawing quality.
    const Clock::time_point start = Clock::now();
    _device->Draw(frame, size);
    _device->CopyToWindow(size);
    // Comes last because it may replace the device, whose picture has to be in the window by then.
    WatchSpeed(std::chrono::duration<double>(Clock::now() - start).count());
}

void Drawing::SetQuality(DrawingQuality quality)
{
    // A missing device means that no window has been prepared for drawing; otherwise the new
    // device uses the window already there.
    if (!_device)
    {
        OpenHiddenWindow();
    }
    OpenDevice(quality);
}

Picture Drawing::Capture()
{
    if (!_device)
    {
        SetQuality(DrawingQuality::Fine);
    }
    const Vector2Int size = _engine.Get<Screen>().Size;
    // Later captures reuse the device with its current quality. Their time isn't watched, so
    // taking pictures never changes the quality.
    _device->Draw(WithoutCovered(Collect(), size), size);
    return _device->Read();
}

void Drawing::Screenshot(const std::filesystem::path& path)
{
    Capture().Save(path);
}
}
