#include "Shared/Testing/CheckStandstill.h"

#include "Application/Scripts/LoadingScreen/LoadingScreenBehaviour.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIRoot.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::Shared
{
namespace
{
constexpr const char* Continue = "UniversalBottomMetaBar/_continueButton";
constexpr double SecondsAway = 60;
constexpr double FrameTimeAway = 0.25; // long frames, since nothing is played during the visit
constexpr double FirstVisit = 4;       // seconds of play
constexpr double LaterVisits = 1.6;    // by how much the seconds of play grow from one visit to the next
constexpr float LargestSlip = 0.05f;   // tolerance for positions that are written in every frame, and rounded each time
constexpr std::size_t MostFaultsTold = 8;

// What a node looked like before a visit: its place in the world, or its text on a screen.
struct Thing
{
    Ref<Node> Where;
    std::string Path;
    Vector3 Place;
    std::string Text;
};

// The meta screen belongs to the shell, and may change: stars still fly to its counters.
bool BelongsToShell(const Node& node)
{
    const auto* const screen = node.Get<Application::UIRootBase>();
    return screen && screen->ShownHandle() &&
           (screen->ShownHandle()->Layer() != Application::UILayer::Game || node.Get<UniversalMetaUIRoot>());
}

// The player's visits to the list of games while a script plays. `Offer` is called whenever the script waits or walks.
class Visits
{
public:
    Visits(Player& player, const std::vector<std::string>& movingOn) : _player(player), _movingOn(movingOn) {}

    void PlayFrame()
    {
        _playedSeconds += _player.GetEngine().GetClock().Delta();
        if (!_isAway)
        {
            _player.GetEngine().GetClock().SetFrameTime(_frameTimes.Float(0.016f, 0.04f));
        }
    }

    void Offer()
    {
        if (_playedSeconds < _nextVisit || TopShellScreen() ||
            FindInScenes<Application::LoadingScreenBehaviour>(Search::Active))
        {
            return;
        }
        // The list may not open at once: the game may be loading, or its input blocked for a moment.
        _player.Back();
        if (!_player.AdvanceUntil(IsSelectionReady, 2))
        {
            return;
        }
        ++Count;
        _nextVisit = _playedSeconds * LaterVisits;
        const std::vector<Thing> before = Look();
        Wait();
        Compare(before);
        _player.Tap(Continue);
        _player.Await([] { return !TopShellScreen(); }, "the game goes on");
    }

    int Count = 0;
    std::vector<std::string> Faults;

private:
    void Wait()
    {
        _isAway = true;
        _player.GetEngine().GetClock().SetFrameTime(FrameTimeAway);
        _player.Advance(SecondsAway);
        _isAway = false;
    }

    std::vector<Thing> Look() const
    {
        std::vector<Thing> things;
        for (const Scene& scene : Scene::All())
        {
            for (Node* const root : scene.Roots())
            {
                Note(*root, /*isOnScreen=*/false, things);
            }
        }
        return things;
    }

    void Note(Node& node, bool isOnScreen, std::vector<Thing>& things) const
    {
        if (!node.IsActive() || BelongsToShell(node) || std::ranges::count(_movingOn, node.Name()) > 0)
        {
            return;
        }
        isOnScreen |= node.Get<Canvas>() != nullptr;
        if (const auto* const text = node.Get<Text>())
        {
            things.push_back({node, node.Path(), {}, text->Value()});
        }
        else if (!isOnScreen)
        {
            things.push_back({node, node.Path(), node.Position(), {}});
        }
        for (Node* const child : node.Children())
        {
            Note(*child, isOnScreen, things);
        }
    }

    void Compare(const std::vector<Thing>& before)
    {
        for (const Thing& thing : before)
        {
            const auto tell = [&](std::string_view change)
            { Faults.push_back(fmt::format("after {:.1f} s of play {} {}", _playedSeconds, thing.Path, change)); };
            const auto* const text = thing.Where ? thing.Where->Get<Text>() : nullptr;
            if (!thing.Where || !thing.Where->IsActive())
            {
                tell("is gone");
            }
            else if (text && text->Value() != thing.Text)
            {
                tell(fmt::format("shows \"{}\" in place of \"{}\"", text->Value(), thing.Text));
            }
            else if (!text && glm::distance(thing.Where->Position(), thing.Place) > LargestSlip)
            {
                tell(fmt::format("has moved by {:.3f}", glm::distance(thing.Where->Position(), thing.Place)));
            }
        }
    }

    Player& _player;
    const std::vector<std::string>& _movingOn;
    Random _frameTimes{AnnounceSeed("A world that stands still")};
    double _playedSeconds = 0;
    double _nextVisit = FirstVisit;
    bool _isAway = false;
};
}

std::string CheckStandstill(const std::string& start, const std::vector<std::string>& movingOn)
{
    TestSession game({}, start);
    Player player(game.GetSession());
    Visits visits(player, movingOn);
    player.OnFrame = [&] { visits.PlayFrame(); };
    player.OnPause = [&] { visits.Offer(); };
    std::vector<std::string> faults;
    try
    {
        const PlayThrough* const script = PlayThrough::Find(start);
        script ? script->Play(player)
               : throw PlayerError(fmt::format("Nobody has written a play-through of {}.", start));
    }
    catch (const PlayerError& error)
    {
        faults.push_back(fmt::format("{}\n{}", error.what(), player.Report()));
    }
    std::ranges::copy(game.Finish(), std::back_inserter(faults));
    if (visits.Count == 0)
    {
        faults.emplace_back("The player could never open the list of games.");
    }
    std::ranges::copy(visits.Faults, std::back_inserter(faults));
    std::string text;
    for (std::size_t i = 0; i < std::min(faults.size(), MostFaultsTold); ++i)
    {
        text += faults[i] + "\n";
    }
    return text;
}
}
