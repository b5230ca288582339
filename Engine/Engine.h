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

// Its address tells systems apart, faster than their names.
template <class System>
inline constexpr char SystemKey = 0;
}

// The same order in every frame and every mode. `FixedUpdates` to `Contacts` run zero or more times, once per fixed
// step.
enum class Phase : std::uint8_t
{
    Input,
    FixedUpdates,
    FixedWaits,
    Agents,
    Bodies,
    Contacts,
    Waits,
    Ticks,
    Updates,
    Animators,
    Tweens,
    Particles,
    LateTicks,
    LateUpdates,
    EndOfFrameWaits,
    Cameras,
    WorldWidgets,
    Destruction,
    Drawing, // from here on no game code runs
    Sound,
    Count,
};

struct EngineOptions
{
    ClockOptions Clock{};
    // A window on the display; otherwise pictures are drawn offscreen, and only when somebody asks for one.
    bool HasWindow = false;
    Vector2Int ScreenSize{1080, 1920};
    // Everything the player owns lies below this folder.
    std::filesystem::path DataFolder{};
    // Without one, calls are only recorded.
    std::shared_ptr<IPlatform> Platform{};
    std::uint64_t Seed = 1;
    // What the program was asked to begin with, such as a game's name; empty: where the player left off.
    std::string Start{};
    // Developer keys and cheat pages.
    bool HasDeveloperTools = false;
};

// A module of the engine with state of its own: physics, tweens, UI. Made when first asked for, one per engine.
class EngineSystem
{
public:
    EngineSystem() = default;
    EngineSystem(const EngineSystem&) = delete;
    EngineSystem& operator=(const EngineSystem&) = delete;
    virtual ~EngineSystem() = default;
};

// One running game: a program has one, a test one after the other. Code finds it through `Current()`.
class Engine
{
public:
    explicit Engine(EngineOptions options = {});
    // Cancels everything and drives frames until all clean-up has ended; names what still hangs after 5 s of game time.
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    static Engine& Current();
    static bool IsRunning();

    const EngineOptions& Options() const { return _options; }
    Clock& GetClock() { return _clock; }
    Random& GetRandom() { return _random; }
    // What the player owns.
    Files& GetFiles() { return _files; }
    Preferences& GetPreferences();
    IPlatform& GetPlatform() const { return *_options.Platform; }
    // Cancelled first when the engine ends.
    CancellationToken EndToken() const { return _end.Token(); }

    // `realSeconds` since the last frame count only where the clock follows real time.
    void RunFrame(double realSeconds = 0);

    // `System` is constructible from `Engine&` or from nothing.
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

    // Called in every run of the phase, in order of registration, for as long as the engine lives.
    void OnPhase(Phase phase, std::function<void()> action);

    // Every line that is logged.
    Event<LogEntry> Logged;
    // At the end, when all scenes and tasks have ended: for those who count what is left.
    Event<> Emptied;

private:
    friend class World;
    friend class Detail::TaskRuntime;

    void RunPhase(Phase phase);
    EngineSystem* FindSystem(const void* type) const;
    EngineSystem& AddSystem(const void* type, std::unique_ptr<EngineSystem> system);

    Engine* _outer;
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
