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

// Thrown when the game cannot be started as asked. The message says why, for the player's terminal.
class StartError final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// The names that a player can choose from: the scenes labelled "Playable" and the games. A `Session` can start every
// other scene too. Needs a running engine.
std::vector<std::string> FindStarts();

// Runs the game and can restart it. Every start creates a new engine, which finds the player's files as the last one
// left them, if there is an `EngineOptions::DataFolder`.
class Session
{
public:
    // `start` is the key of a scene, or the name of a game. For a game the scene "Start" is loaded, which reads the
    // name from `EngineOptions::Start`; if `start` is empty, that scene is loaded and gets no name. The constructor
    // returns when the scene has been loaded, and throws `StartError` if it cannot be.
    //
    // `prepare` is called with every new engine, before anything is loaded.
    using Preparation = std::function<void(Engine&)>;
    explicit Session(EngineOptions options, std::string start = {}, Preparation prepare = {});
    ~Session();

    Engine& GetEngine() const { return *_engine; }

    // Runs one frame. In a window this waits, so that frames come at the pace of the real clock.
    void RunFrame();
    // Ends the game and starts it again as the constructor did. The player's files are kept. If `ClockOptions::Start`
    // is set, the date goes on from where it was.
    void Restart();
    void End();

    // The scene or game that was started.
    const std::string& Name() const { return _name; }

private:
    void Begin();
    std::string FindScene();

    EngineOptions _options;
    std::string _start;
    std::string _name;
    Preparation _prepare;
    std::unique_ptr<Display> _display; // null without a window
    std::unique_ptr<Engine> _engine;
    std::chrono::steady_clock::time_point _lastFrame;
};
}
