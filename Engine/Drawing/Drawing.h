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

// Knows everything that can be seen, and draws it for the player's `Display`. Without one a frame is drawn only when
// somebody asks for its picture, so that a run without a player stays fast.
class Drawing final : public EngineSystem
{
public:
    explicit Drawing(Engine& engine);
    ~Drawing() override;

    static Drawing& Current() { return Engine::Current().Get<Drawing>(); }

    // For measuring texts, also without drawing.
    const Fonts& GetFonts();

    // Asked to add to every frame, in this order, after the world: the UI.
    void OnDraw(std::function<void(DrawList&)> fill) { _fills.push_back(std::move(fill)); }

    // Everything that is to be seen now. Needs no graphics.
    DrawList Collect() const;

    // From now on frames are drawn into the window that was just opened, which is there until the engine has ended.
    void BeginShowing();
    // The present moment, into that window.
    void ShowFrame();

    // The present moment as the player would see it. Throws where nothing can be drawn.
    Picture Capture();
    void Screenshot(const std::filesystem::path& path);

    // For benchmarks. A window begins with the fine one, and gives it up by itself where drawing is too slow.
    void SetQuality(DrawingQuality quality);

    // Of all that is drawn; picking follows it only if it asks.
    WorldBend Bend;
    // `Bend`, or none while there is a `FlatWorld`.
    WorldBend ShownBend() const { return _flatWorlds > 0 ? WorldBend{} : Bend; }

    // Textures that anybody can ask for by name, for as long as somebody else holds them. Empty where there is none.
    void ShareTexture(std::string name, std::weak_ptr<const RenderTexture> texture);
    std::shared_ptr<const RenderTexture> SharedTexture(const std::string& name) const;

    // In order of their activation.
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
    // Where no window is shown, pictures need one that nobody sees.
    void OpenHiddenWindow();
    void WatchSpeed(double drawingSeconds);
    void AddCameras(DrawList& frame) const;
    // Notes the renderers that it takes, by their places in the list.
    DrawList CollectStage(const Camera& camera, std::vector<bool>& isStaged) const;
    // Null: of the world.
    Surroundings SurroundingsOf(const Node* stage) const;

    Engine& _engine;
    std::vector<Camera*> _cameras;
    std::vector<Environment*> _environments;
    std::vector<Renderer*> _renderers;
    std::vector<std::function<void(DrawList&)>> _fills;
    std::map<std::string, std::weak_ptr<const RenderTexture>> _sharedTextures;
    std::unique_ptr<Fonts> _fonts;
    std::unique_ptr<Window> _hiddenWindow;
    std::unique_ptr<DrawingDevice> _device; // ends before its window
    DrawingQuality _quality{};
    double _lateness = 0; // seconds by which drawing has lately been too slow
    int _flatWorlds = 0;
};

// For as long as one lives the world is drawn flat, whoever bends it.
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
