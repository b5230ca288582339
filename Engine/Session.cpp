/*
 * Starts an engine on a chosen scene and drives it frame by frame. `Begin` creates the engine,
 * lets the preparation work on it, opens the display if there is to be a window, and then runs
 * frames until the first scene's task is done. `FindScene` asks the engine's assets, so it can run
 * only once the engine exists. `End` leaves no engine behind, so `RunFrame` must not follow it
 * until `Begin` has run again.
 */
#include "Engine/Session.h"

#include "Engine/Content/Assets.h"
#include "Engine/Content/Loading.h"
#include "Engine/Input/Input.h"
#include "Engine/Window/Display.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>

namespace Corvalenta
{
namespace
{
constexpr const char* FirstScene = "Start";
constexpr const char* PlayableLabel = "Playable";
constexpr std::string_view GamesFolder = "Games/";

std::vector<std::string> FindGames()
{
    std::vector<std::string> games;
    for (const AssetFolder& folder : AssetFolders())
    {
        // A folder is a game if its first floor has the prefix: "Games/Chess" gives the name
        // "Chess". Each folder needs at least one floor here.
        if (folder.Floors.front().starts_with(GamesFolder))
        {
            games.push_back(folder.Floors.front().substr(GamesFolder.size()));
        }
    }
    return games;
}

// The key is taken by value, so the coroutine holds its own copy. `error` is a reference and must
// outlive the task; an empty text there means that nothing was thrown.
Task<> LoadFirstScene(std::string key, std::string& error, CancellationToken token)
{
    try
    {
        co_await LoadSingle(std::move(key));
    }
    catch (const std::exception& failure)
    {
        error = failure.what();
    }
}
}

std::vector<std::string> FindStarts()
{
    std::vector<std::string> starts = Assets::Current().FindKeys(PlayableLabel);
    std::ranges::copy(FindGames(), std::back_inserter(starts));
    return starts;
}

Session::Session(EngineOptions options, std::string start, Preparation prepare)
    : _options(std::move(options)), _start(std::move(start)), _prepare(std::move(prepare))
{
    Begin();
}

Session::~Session() = default;

void Session::Begin()
{
    _options.Start = _start;
    _engine = std::make_unique<Engine>(_options);
    // Without this, the first frame after a restart would count all the time since the last frame
    // of the old engine.
    _lastFrame = std::chrono::steady_clock::now();
    if (_prepare)
    {
        _prepare(*_engine);
    }
    if (_options.HasWindow)
    {
        _display = std::make_unique<Display>(*_engine);
    }
    // Declared before the task that writes to it, so it is destroyed after the task.
    std::string error;
    const Task<> loading = LoadFirstScene(FindScene(), error, _engine->EndToken());
    while (!loading.IsDone())
    {
        RunFrame();
    }
    if (!error.empty())
    {
        throw StartError(error);
    }
}

std::string Session::FindScene()
{
    const auto& assets = _engine->Get<Assets>();
    const std::vector<std::string> games = FindGames();
    const bool isGame = std::ranges::find(games, _start) != games.end();
    if (!_start.empty() && !isGame && !assets.HasScene(_start))
    {
        throw StartError(
            fmt::format("There is no scene or game \"{}\". There are: {}.", _start, fmt::join(FindStarts(), ", ")));
    }
    // A game "Chess" keeps its own name but loads the scene "Start"; a scene "Menu" is both name
    // and key. If a game and a scene share a name, the game wins.
    _name = _start.empty() ? FirstScene : _start;
    return isGame ? FirstScene : _name;
}

void Session::RunFrame()
{
    const auto now = std::chrono::steady_clock::now();
    // The time of the last frame moves on even while paused, so a pause is dropped and does not
    // arrive later as one huge step.
    const std::chrono::duration<double> elapsed = now - std::exchange(_lastFrame, now);
    // No time passes while the window is minimized. Otherwise the player would lose his round, and the boosts he has
    // paid for.
    _engine->RunFrame(_engine->Get<Input>().IsPaused() ? 0 : elapsed.count());
}

void Session::End()
{
    // The engine runs some more frames while it ends. They are still shown, so the display has to outlive it.
    _engine.reset();
    _display.reset();
}

void Session::Restart()
{
    if (_options.Clock.Start)
    {
        // The time has to be read before `End`, which destroys the engine and its clock.
        _options.Clock.Start = _engine->GetClock().UtcNow();
        _options.Clock.UtcOffset = _engine->GetClock().UtcOffset();
    }
    End();
    Begin();
}
}
