#pragma once

#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Math/Vector.h"
#include "Engine/Random/Random.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Time/Clock.h"

#include <array>
#include <deque>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Corvalenta
{
class IPlatform;
class Preferences;
class World;
namespace Detail
{
class TaskRuntime;

// The address of `SystemKey<System>` identifies a class of systems. Comparing addresses is faster than comparing names.
template <class System>
inline constexpr char SystemKey = 0;
}

// The phases of a frame, in the order in which they run. `FixedUpdates` to `Contacts` run once for each fixed step of
// the frame, which holds none, one or several.
enum class Phase : std::uint8_t
{
    Input,        // window events
    FixedUpdates, // `OnFixedUpdate`, then tweens on fixed time
    FixedWaits,   // tasks that wait for a fixed step
    Agents,       // navigation
    Bodies,       // physics
    Contacts,     // `OnTriggerEnter`, `OnContactBegin` and the like
    Waits,        // tasks that wait for a frame, a time or a condition
    Ticks,        // services: `ITickable`
    Updates,      // `OnStart`, then `OnUpdate`
    Animators,    // clips
    Tweens,
    Particles,
    LateTicks,    // services: `ILateTickable`
    LateUpdates,  // `OnLateUpdate`
    Cameras,      // virtual cameras
    WorldWidgets, // UI elements that follow nodes
    Destruction,  // the end of all that was destroyed in this frame
    Drawing,      // from here on the game is only drawn and heard
    Sound,
    Count,
};

struct EngineOptions
{
    ClockOptions Clock{};
    // True opens a window on the display. False draws pictures offscreen, and only when somebody asks for one.
    bool HasWindow = false;
    Vector2Int ScreenSize{1080, 1920}; // in pixels
    // The folder for the player's files, such as saved games and preferences. If it is empty, nothing is kept on the
    // disk.
    std::filesystem::path DataFolder{};
    // If null, the engine uses a `RecordingPlatform`, which records the calls and does nothing else.
    std::shared_ptr<IPlatform> Platform{};
    std::uint64_t Seed = 1;
    // What the program was asked to start, such as the name of a game. If empty, the game continues where the player
    // left it.
    std::string Start{};
    // Developer keys and cheat pages.
    bool HasDeveloperTools = false;
};

// A module of the engine with state of its own, such as physics, tweens or the UI. Each engine has at most one object
// of each class; `Engine::Get` creates it when it is first asked for.
class EngineSystem
{
public:
    EngineSystem() = default;
    EngineSystem(const EngineSystem&) = delete;
    EngineSystem& operator=(const EngineSystem&) = delete;
    virtual ~EngineSystem() = default;
};

// One running game. A program needs a single engine at a time, and a test makes a new one for each case. Code finds the
// running engine through `Current()`.
class Engine
{
public:
    explicit Engine(EngineOptions options = {});
    // Cancels `EndToken`, destroys all nodes, and runs frames until every task has ended. After 5 s of game time it
    // gives up and logs the tasks that still wait.
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    // Throws an error if no engine is running.
    static Engine& Current();
    static bool IsRunning();

    const EngineOptions& Options() const { return _options; }
    Clock& GetClock() { return _clock; }
    Random& GetRandom() { return _random; }
    // The player's files, below `EngineOptions::DataFolder`.
    Files& GetFiles() { return _files; }
    Preferences& GetPreferences();
    IPlatform& GetPlatform() const { return *_options.Platform; }
    // Cancelled when the engine begins to end, before the nodes are destroyed.
    CancellationToken EndToken() const { return _end.Token(); }

    // Runs all phases once. `realSeconds` is the real time since the last frame; it is ignored unless the clock follows
    // real time (`ClockOptions::IsRealTime`).
    void RunFrame(double realSeconds = 0);

    // The engine's only `System`, created on the first call. Its constructor takes an `Engine&` or nothing.
    template <class System>
    System& Get()
    {
        const void* type = &Detail::SystemKey<System>;
        if (EngineSystem* system = FindSystem(type))
        {
            return static_cast<System&>(*system);
        }
        if constexpr (std::is_constructible_v<System, Engine&>)
        {
            return static_cast<System&>(AddSystem(type, std::make_unique<System>(*this)));
        }
        else
        {
            return static_cast<System&>(AddSystem(type, std::make_unique<System>()));
        }
    }

    // Calls `action` whenever the phase runs, for as long as the engine lives. Several actions of one phase run in the
    // order of their registration.
    void OnPhase(Phase phase, std::function<void()> action);

    // Raised for each logged message.
    Event<LogEntry> Logged;
    // Raised while the engine ends: its scenes and tasks have ended, its systems still work. Leak tests listen to it,
    // to count what is left.
    Event<> Emptied;

private:
    friend class World;
    friend class Detail::TaskRuntime;

    void RunPhase(Phase phase);
    EngineSystem* FindSystem(const void* type) const;
    EngineSystem& AddSystem(const void* type, std::unique_ptr<EngineSystem> system);

    Engine* _outer; // null, or the engine that was current before, and is again when this one has ended
    EngineOptions _options;
    Clock _clock;
    Random _random;
    Files _files;
    std::unique_ptr<Preferences> _preferences;
    std::unique_ptr<Detail::TaskRuntime> _tasks;
    std::unique_ptr<World> _world;
    CancellationSource _end;
    std::array<std::deque<std::function<void()>>, static_cast<std::size_t>(Phase::Count)> _phases;
    std::vector<std::pair<const void*, std::unique_ptr<EngineSystem>>> _systems;
};
}
