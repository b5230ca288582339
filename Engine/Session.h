#pragma once

#include "Engine/Engine.h"

#include <chrono>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace Corvalenta
{
class Display;

// The game could not be started as asked; one line says why.
class StartError final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// What can be started by name in the engine that is running: scenes labelled "Playable", and games.
std::vector<std::string> FindStarts();

// The game from its start to its end, as often as it is restarted: one engine after the other on the player's files.
class Session
{
public:
    // `start` is the key of a scene, or a game's name, which the scene "Start" finds in `EngineOptions::Start`. Empty:
    // that scene as it is. The scene has begun when this returns.
    // `prepare` is called with every new engine, before anything else is.
    using Preparation = std::function<void(Engine&)>;
    explicit Session(EngineOptions options, std::string start = {}, Preparation prepare = {});
    ~Session();

    Engine& GetEngine() const { return *_engine; }

    // At the pace of the real clock where there is a window.
    void RunFrame();
    // Closes the game and starts it anew. The player's files and the date go on.
    void Restart();
    void End();

    // What was started: the scene or game.
    const std::string& Name() const { return _name; }

private:
    void Begin();
    std::string FindScene();

    EngineOptions _options;
    std::string _start;
    std::string _name;
    Preparation _prepare;
    std::unique_ptr<Display> _display; // none offscreen
    std::unique_ptr<Engine> _engine;
    std::chrono::steady_clock::time_point _lastFrame;
};
}
