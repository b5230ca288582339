/*
 * Runs one session of a game and turns its outcome into an exit code. RunProgram decides whether
 * there is a window; Program::Run then tries the data folder for writing, locks it and reads it
 * before a session may use it. From there a Player drives the game, and its frame callback adds up
 * the time, takes pictures and throws EndOfPlay when play must stop, which PlaySession catches as
 * a normal end. A signal reaches this loop only through the flag isEndRequested, which is looked
 * at after a frame.
 */
#include "Main/Program.h"

#include "Engine/Files/Files.h"
#include "Engine/Files/FolderLock.h"
#include "Engine/Files/LastSave.h"
#include "Engine/Files/TrySaving.h"
#include "Engine/Platform/LocalPlatform.h"
#include "Engine/Random/Random.h"
#include "Engine/Session.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/TemporaryFolder.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"
#include "Main/CommandLine.h"
#include "Main/PictureAlbum.h"

#include <csignal>
#include <cstdlib>
#include <fmt/format.h>
#include <limits>
#include <optional>
#include <pwd.h>
#include <random>
#include <unistd.h>

namespace Corvalenta::Main
{
namespace
{
constexpr const char* Version = "1.0.0";
constexpr double SecondsBetweenPictures = 3;
// Shortest time between the pictures that show what the player is about to press.
constexpr double SecondsBetweenTouches = 0.2;
constexpr double SecondsWithoutScript = 5; // how long something without a play-through is shown
// No sum of played seconds reaches infinity, so a run without --seconds has no time limit.
constexpr double Forever = std::numeric_limits<double>::infinity();

// Written by a signal handler, which may do little more than set such a flag. AfterFrame acts on
// it.
volatile std::sig_atomic_t isEndRequested = 0;

// Thrown to end the game, scripted or not, when the window has been closed or the time is up.
struct EndOfPlay
{
};

// Returns null for a relative path, which would depend on the folder in which the program is started.
const char* AbsolutePath(const char* path)
{
    return path && std::filesystem::path(path).is_absolute() ? path : nullptr;
}

// Asks the environment first, then the user database. Without an absolute path from either, the
// start fails.
std::filesystem::path HomeFolder()
{
    if (const char* const home = AbsolutePath(std::getenv("HOME")))
    {
        return home;
    }
    // Null if the user ID has no entry, as can happen in a container.
    const passwd* const user = getpwuid(getuid());
    if (const char* const home = AbsolutePath(user ? user->pw_dir : nullptr))
    {
        return home;
    }
    throw StartError("You have no home folder: name one for your progress with --data.");
}

// With XDG_DATA_HOME=/data this is /data/jollivast; without it, for the home /home/player,
// /home/player/.local/share/jollivast. A relative value counts as none.
std::filesystem::path PlayersFolder()
{
    const char* const data = AbsolutePath(std::getenv("XDG_DATA_HOME"));
    return (data ? std::filesystem::path(data) : HomeFolder() / ".local/share") / "jollivast";
}

// Returns the folder for pictures of that scene or game, and deletes those of earlier runs.
std::filesystem::path ClearPicturesFolder(const std::string& name)
{
    // The link names the running executable, so the pictures lie beside it whatever the working
    // directory is.
    auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "Pictures" / name;
    std::filesystem::remove_all(folder);
    return folder;
}

void ExpectToSaveIn(const std::filesystem::path& folder)
{
    if (const std::error_code obstacle = TrySavingIn(folder))
    {
        throw StartError(fmt::format("Nothing can be saved in {}: {}", folder.string(), obstacle.message()));
    }
}

// Progress that cannot be read today may be whole tomorrow, when the disk or the network is well. The game would begin
// anew in its place.
void ExpectToRead(const std::filesystem::path& folder)
{
    const ReadOnlyFiles files(folder);
    for (const std::string& name : files.List())
    {
        if (name.ends_with(".json"))
        {
            // The contents are discarded: only an exception from Read has an effect here, and it
            // stops the start.
            files.Read(name);
        }
    }
}

bool HoldsFiles(const std::filesystem::path& folder)
{
    // With an error code the iterator does not throw for a missing folder but equals the end, so
    // the folder counts as empty.
    std::error_code isMissing;
    return std::filesystem::directory_iterator(folder, isMissing) != std::filesystem::directory_iterator();
}

// Good for a single Run: the members gather what happens on the way and are not reset.
class Program
{
public:
    Program(const CommandLine& line, bool hasWindow) : _line(line), _hasWindow(hasWindow) {}

    int Run()
    {
        const EngineOptions options = MakeOptions();
        // Must describe what earlier runs left, so it is asked before this run tries to write
        // there.
        _hasProgress = HoldsFiles(options.DataFolder);
        // If the folder cannot be written to, the player should know now, not when the progress is lost.
        ExpectToSaveIn(options.DataFolder);
        // If two programs used the same folder, the last one to save would overwrite the other's progress.
        const FolderLock lock(options.DataFolder);
        if (lock.IsHeldByAnother())
        {
            throw StartError(fmt::format("It is already running on {}.", options.DataFolder.string()));
        }
        ExpectToRead(options.DataFolder);
        // The session is created and destroyed inside this call, while the lock is held. Only then
        // is _isLastSaveLost looked at, as it may be set late.
        const int exitCode = PlaySession(options);
        if (_isLastSaveLost)
        {
            // Tries again to learn the reason. If saving works now, there is none to name.
            const std::error_code obstacle = TrySavingIn(options.DataFolder);
            const std::string loss =
                fmt::format("Your last progress is not saved in {}: {}\n", options.DataFolder.string(),
                            obstacle ? obstacle.message() : "The disk refused it");
            std::fputs(loss.c_str(), stderr);
        }
        return _isLastSaveLost ? 1 : exitCode;
    }

private:
    int PlaySession(const EngineOptions& options)
    {
        Session session(options, _line.Name, [this](Engine& engine) { WatchLastSave(engine); });
        if (!_hasWindow || _line.PicturesFolder)
        {
            // A folder from the command line keeps its contents; only the default one is emptied.
            // Its name comes from the session, which must exist first.
            _album.emplace(_line.PicturesFolder ? *_line.PicturesFolder : ClearPicturesFolder(session.Name()));
            ExpectToSaveIn(_album->Folder());
        }
        Player player(session);
        player.OnFrame = [this] { AfterFrame(); };
        player.OnTouch = [this] { TakePicture(SecondsBetweenTouches); };
        int exitCode = 0;
        try
        {
            // Returns when a script is through. EndOfPlay is a normal end, and PlayerError makes
            // the exit code 1; other exceptions pass through.
            Play(session, player);
        }
        catch (const EndOfPlay&)
        {
        }
        catch (const PlayerError& error)
        {
            fmt::print(stderr, "{}\n{}", error.what(), player.Report());
            exitCode = 1;
        }
        // No picture is younger than zero seconds, so the last state is pictured however recent
        // the previous one is.
        TakePicture(0);
        if (_album)
        {
            fmt::print("{} pictures of {} in {}\n", _album->Count(), session.Name(), _album->Folder().string());
        }
        return exitCode;
    }

    void WatchLastSave(Engine& engine)
    {
        // Each report overwrites the flag, so the latest one counts.
        _listening = engine.Emptied.Subscribe([this, &engine] { _isLastSaveLost = engine.Get<LastSave>().HasFailed; });
    }

    EngineOptions MakeOptions()
    {
        const std::optional<std::filesystem::path> lasting = LastingDataFolder(_line, _hasWindow);
        // A temporary folder belongs to the member _emptyFolder and outlives the session. Without
        // a window the seed is 1 unless one is given, so that such runs can be repeated.
        EngineOptions options{
            .HasWindow = _hasWindow,
            .DataFolder = lasting ? *lasting : _emptyFolder.emplace().Path(),
            .Platform = std::make_shared<LocalPlatform>("Jollivast", Version),
            .Seed = _line.Seed.value_or(_hasWindow ? std::random_device()() : 1),
            .HasDeveloperTools = _line.HasDeveloperTools,
        };
        options.ScreenSize = _line.ScreenSize.value_or(options.ScreenSize);
        options.Clock.IsRealTime = _hasWindow;
        if (!_hasWindow)
        {
            // The game runs faster than the real clock, and the date follows the game's time.
            options.Clock.Start = Clock().UtcNow();
        }
        return options;
    }

    void Play(const Session& session, Player& player)
    {
        const PlayThrough* script = PlayThrough::Find(session.Name());
        if (_hasWindow && !_line.IsWatched)
        {
            // The condition is never met and the time never runs out: only an exception, such as
            // EndOfPlay, leads out.
            player.AdvanceUntil([] { return false; }, Forever);
        }
        else if (script)
        {
            // Progress can only be in a named folder here, since LastingDataFolder offers no other
            // and a new temporary one is empty. So DataFolder has a value below.
            if (_hasProgress)
            {
                throw StartError(fmt::format("The scripted player begins as a new player, and cannot go on from the "
                                             "progress in {}: give him an empty folder.",
                                             _line.DataFolder->string()));
            }
            script->Play(player);
        }
        else
        {
            fmt::print("Nobody has written a play-through of {}: nothing is pressed.\n", session.Name());
            player.Advance(_line.Seconds.value_or(SecondsWithoutScript));
        }
    }

    void AfterFrame()
    {
        // Adds up differences, because a restart of the game sets the clock back.
        _secondsPlayed += Engine::Current().GetClock().Delta(TimeBase::Unscaled);
        if (isEndRequested || Screen::Current().IsClosed || _secondsPlayed >= _line.Seconds.value_or(Forever))
        {
            // An exception gets out of a script however deep in its calls it is.
            throw EndOfPlay();
        }
        TakePicture(SecondsBetweenPictures);
    }

    void TakePicture(double secondsSinceLast)
    {
        if (_album)
        {
            _album->TakeAfter(secondsSinceLast);
        }
    }

    // Refers to the caller's object, which must outlive this one.
    const CommandLine& _line;
    bool _hasWindow;
    bool _hasProgress = false;
    bool _isLastSaveLost = false;
    Subscription _listening;
    double _secondsPlayed = 0;
    std::optional<TemporaryFolder> _emptyFolder;
    std::optional<PictureAlbum> _album;
};
}

std::optional<std::filesystem::path> LastingDataFolder(const CommandLine& line, bool hasWindow)
{
    // A watched run has a window but is played by the script, so it gets the player's own folder
    // only if that is named.
    const bool isPlayedByHand = hasWindow && !line.IsWatched;
    return !line.DataFolder && isPlayedByHand ? PlayersFolder() : line.DataFolder;
}

int RunProgram(const CommandLine& line)
{
    const bool hasWindow = !line.IsOffscreen && Window::HasDisplay();
    if (!hasWindow)
    {
        fmt::print("{}\n", line.IsOffscreen ? "Playing offscreen." : "There is no display: playing offscreen.");
        // Output to a pipe is buffered; without this the line could appear only after a long run.
        std::fflush(stdout);
    }
    return Program(line, hasWindow).Run();
}

void RequestEnd()
{
    isEndRequested = 1;
}
}
