#pragma once

#include "Engine/Engine.h"
#include "Engine/Math/WorldBend.h"

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Corvalenta
{
enum class DrawingQuality : std::uint8_t;
class Camera;
class DrawingDevice;
class Environment;
class Fonts;
class Node;
class Renderer;
class Window;
struct DrawList;
struct Picture;
struct RenderTexture;
struct Surroundings;

// Knows everything that can be seen, and draws it into the player's window (see `Display`). Without a window, a frame
// is drawn only when somebody asks for its picture, so that runs without a player stay fast.
class Drawing final : public EngineSystem
{
public:
    explicit Drawing(Engine& engine);
    ~Drawing() override;

    static Drawing& Current() { return Engine::Current().Get<Drawing>(); }

    // The fonts are loaded on the first call. They can measure texts even if nothing is ever drawn.
    const Fonts& GetFonts();

    // Registers a function that adds to every frame after the world was added, such as the UI's canvases. Functions are
    // called in the order of registration.
    void OnDraw(std::function<void(DrawList&)> fill) { _fills.push_back(std::move(fill)); }

    // Lists everything that is visible now. Works without a window or a graphics driver.
    DrawList Collect() const;

    // Prepares drawing into the window that was just opened and whose context is current. That window must outlive the
    // engine.
    void BeginShowing();
    // Draws the current frame into the window of `BeginShowing`.
    void ShowFrame();

    // Draws the current frame and returns the picture that the player would see. Without a window, a hidden one is
    // opened for it. Throws if this machine cannot draw at all.
    Picture Capture();
    void Screenshot(const std::filesystem::path& path);

    // For benchmarks. Normally drawing starts with `DrawingQuality::Fine`, and changes to `Fast` by itself when frames
    // take too long.
    void SetQuality(DrawingQuality quality);

    // Bends the world as it is drawn. Positions in it stay flat, so code that picks something by its pixel has to apply
    // the bend itself.
    WorldBend Bend;
    // The bend that is in effect: `Bend`, or none while a `FlatWorld` exists.
    WorldBend ShownBend() const { return _flatWorlds > 0 ? WorldBend{} : Bend; }

    // Makes a texture available by name for as long as somebody holds it. `SharedTexture` returns null if there is no
    // such texture, or if nobody holds it any more.
    void ShareTexture(std::string name, std::weak_ptr<const RenderTexture> texture);
    std::shared_ptr<const RenderTexture> SharedTexture(const std::string& name) const;

    // All enabled cameras, in the order in which they were enabled.
    const std::vector<Camera*>& Cameras() const { return _cameras; }

    void Add(Camera& camera) { _cameras.push_back(&camera); }
    void Remove(Camera& camera) { std::erase(_cameras, &camera); }
    void Add(Environment& environment) { _environments.push_back(&environment); }
    void Remove(Environment& environment) { std::erase(_environments, &environment); }
    void Add(Renderer& renderer);
    void Remove(Renderer& renderer);

private:
    friend class FlatWorld;

    void OpenDevice(DrawingQuality quality);
    // Drawing needs a window's context. Without a player's window, this opens one that nobody sees.
    void OpenHiddenWindow();
    void WatchSpeed(double drawingSeconds);
    void AddCameras(DrawList& frame) const;
    // Collects what is below the camera's stage. Marks the collected renderers in `isStaged`, by their index in
    // `_renderers`, so that the main world leaves them out.
    DrawList CollectStage(const Camera& camera, std::vector<bool>& isStaged) const;
    // The surroundings of that stage, or of the main world if `stage` is null.
    Surroundings SurroundingsOf(const Node* stage) const;

    Engine& _engine;
    std::vector<Camera*> _cameras;
    std::vector<Environment*> _environments;
    std::vector<Renderer*> _renderers;
    std::vector<std::function<void(DrawList&)>> _fills;
    std::map<std::string, std::weak_ptr<const RenderTexture>> _sharedTextures;
    std::unique_ptr<Fonts> _fonts;
    std::unique_ptr<Window> _hiddenWindow;
    std::unique_ptr<DrawingDevice> _device; // declared after the window, so that it is destroyed first
    DrawingQuality _quality{};
    double _lateness = 0; // seconds by which drawing has lately been too slow
    int _flatWorlds = 0;
};

// While an instance exists, the world is drawn flat, whatever `Drawing::Bend` says.
class FlatWorld
{
public:
    FlatWorld() { ++_drawing._flatWorlds; }
    ~FlatWorld() { --_drawing._flatWorlds; }
    FlatWorld(const FlatWorld&) = delete;
    FlatWorld& operator=(const FlatWorld&) = delete;

private:
    Drawing& _drawing = Drawing::Current();
};
}
