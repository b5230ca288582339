/*
 * Runs a game as phases of a frame. The constructor registers the actions of the world and of the
 * task runtime, `OnPhase` adds those of others, and `RunFrame` moves the clock and then goes
 * through the phases in order. The destructor runs the same frames to let clean-up finish, then
 * takes world, systems and tasks apart in a fixed order. `current` links the static accessors to
 * the innermost engine of the thread, so nested engines must end in the reverse order of their
 * creation.
 */
#include "Engine/Engine.h"

#include "Engine/Files/LastSave.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/Scene/SceneEnding.h"
#include "Engine/Scene/World.h"
#include "Engine/Tasks/TaskRuntime.h"

#include <algorithm>
#include <stdexcept>

namespace Corvalenta
{
namespace
{
// The engine now running, so that `Delay(...)` and the like need no engine argument.
thread_local Engine* current = nullptr;

constexpr double MostSecondsToEnd = 5;

bool HasRoots()
{
    return std::ranges::any_of(Scene::All(), [](const Scene& scene) { return !scene.Roots().empty(); });
}

void DestroyRoots()
{
    for (const Scene& scene : Scene::All())
    {
        // Walks through a copy of the roots, so that the loop does not depend on a list that may
        // change while nodes are destroyed.
        for (Node* root : std::vector(scene.Roots().begin(), scene.Roots().end()))
        {
            Destroy(*root);
        }
    }
}
}

// Members are built in the order of the header: `_options` has to stand before `_clock`, `_random`
// and `_files`, which read from it, and `_clock` before `_tasks`.
Engine::Engine(EngineOptions options)
    : _outer(std::exchange(current, this)),
      _options(std::move(options)),
      _clock(_options.Clock),
      _random(_options.Seed),
      _files(_options.DataFolder),
      _tasks(std::make_unique<Detail::TaskRuntime>(_clock)),
      _world(std::make_unique<World>())
{
    // `GetPlatform` dereferences the pointer without a check, so it must not stay null.
    if (!_options.Platform)
    {
        _options.Platform = std::make_shared<RecordingPlatform>();
    }
    // These actions are the first of their phases, so they run before whatever a system adds to
    // the same phase later.
    const auto run = [this](Phase phase, auto action) { OnPhase(phase, action); };
    run(Phase::FixedUpdates, [this] { _world->RunFixedUpdates(); });
    run(Phase::FixedWaits, [this] { _tasks->Serve(Detail::FrameQueue::FixedStep); });
    run(Phase::Waits, [this] { _tasks->Serve(Detail::FrameQueue::Frame); });
    run(Phase::Updates,
        [this]
        {
            _world->RunStarts();
            _world->RunUpdates();
        });
    run(Phase::LateUpdates, [this] { _world->RunLateUpdates(); });
    run(Phase::Destruction, [this] { _world->RunDestruction(); });
}

Engine::~Engine()
{
    // Raised while the nodes still exist, so that listeners can look at the scene.
    for (const Scene& scene : Scene::All())
    {
        SceneEnding().Raise(scene);
    }
    _end.Cancel();
    // A clean-up that waits on scaled time would never end under a game's time scale of 0.
    _clock.SetTimeScale(1);
    const double end = _clock.Now(TimeBase::Unscaled) + MostSecondsToEnd;
    do
    {
        DestroyRoots();
        // The frames follow each other without a pause. At least one runs even if no task is left,
        // because the roots just given to `Destroy` need the destruction phase.
        RunFrame(1.0 / 60);
        // A load that was under way may have brought another scene.
    } while ((_tasks->LiveTaskCount() > 0 || HasRoots()) && _clock.Now(TimeBase::Unscaled) < end);
    for (const std::string& task : _tasks->DescribeLiveTasks())
    {
        LogError("A task still waits after the end: {}", task);
    }

    // Null if nobody asked for the preferences; then there is nothing to save. A failure is noted
    // in a system, so this has to come before the systems are removed.
    if (_preferences && !_preferences->Save())
    {
        Get<LastSave>().HasFailed = true;
    }
    Emptied.Raise();

    _world->DestroyEverything();
    // The newest system goes first. One that calls `Get` for another in its constructor is added
    // after that other, so it can still use it in its destructor.
    while (!_systems.empty())
    {
        _systems.pop_back();
    }
    // Reset by hand, because the members' own destruction would come only after `current` has
    // changed.
    _world.reset();
    _tasks.reset();
    current = _outer;
}

Engine& Engine::Current()
{
    if (!current)
    {
        throw std::logic_error("No engine is running.");
    }
    return *current;
}

bool Engine::IsRunning()
{
    return current != nullptr;
}

Preferences& Engine::GetPreferences()
{
    if (!_preferences)
    {
        _preferences = std::make_unique<Preferences>(_files);
    }
    return *_preferences;
}

void Engine::OnPhase(Phase phase, std::function<void()> action)
{
    _phases[static_cast<std::size_t>(phase)].push_back(std::move(action));
}

void Engine::RunPhase(Phase phase)
{
    // An action may create a system that adds further actions to this phase.
    auto& actions = _phases[static_cast<std::size_t>(phase)];
    // The index and the fresh `size()` let an action added meanwhile run in the same pass. A deque
    // does not move its elements on `push_back`, so the running function stays in place.
    for (std::size_t i = 0; i < actions.size(); ++i)
    {
        // Caught for each action, so that one failure does not keep the others from running.
        try
        {
            actions[i]();
        }
        catch (...)
        {
            LogException(std::current_exception(), "a phase of the frame");
        }
    }
}

void Engine::RunFrame(double realSeconds)
{
    _clock.BeginFrame(realSeconds);
    _tasks->BeginFrame();
    RunPhase(Phase::Input);
    while (_clock.BeginFixedStep())
    {
        for (Phase phase : {Phase::FixedUpdates, Phase::FixedWaits, Phase::Agents, Phase::Bodies, Phase::Contacts})
        {
            RunPhase(phase);
        }
    }
    // A phase inserted after `Waits` runs here by itself, but one for the fixed step must also be
    // added to the list above.
    for (int phase = static_cast<int>(Phase::Waits); phase < static_cast<int>(Phase::Count); ++phase)
    {
        RunPhase(static_cast<Phase>(phase));
    }
}

EngineSystem* Engine::FindSystem(const void* type) const
{
    const auto found = std::ranges::find(_systems, type, [](const auto& entry) { return entry.first; });
    return found != _systems.end() ? found->second.get() : nullptr;
}

// The reference stays valid when `_systems` grows, because only the owning pointers move.
EngineSystem& Engine::AddSystem(const void* type, std::unique_ptr<EngineSystem> system)
{
    return *_systems.emplace_back(type, std::move(system)).second;
}

World& World::Current()
{
    return *Engine::Current()._world;
}

// Gives null without an engine, where `World::Current` throws.
Detail::TaskRuntime* Detail::TaskRuntime::Current()
{
    return current ? current->_tasks.get() : nullptr;
}
}
