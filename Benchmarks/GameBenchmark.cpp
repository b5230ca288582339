/*
 * Runs the script of one game's benchmark and turns what it measured into a GameResult. The script
 * first calls Start, which creates the game and its player, and then Measure, which hooks into the
 * player's frames; Result is read last. Frames are measured in processor time, pictures in real
 * time. Each GameBenchmark enters itself in a common list when it is constructed.
 */
#include "Benchmarks/GameBenchmark.h"

#include "Benchmarks/ChildProgram.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"

#include <algorithm>
#include <chrono>
#include <numeric>
#include <optional>

namespace Corvalenta::Benchmarks
{
namespace
{
// Time in the game, not on the machine. What these seconds cost is part of the start's time.
constexpr double SecondsToLoad = 3;
// 600 frames give 40 pictures.
constexpr int FramesBetweenPictures = 15;

// The driver starts during the first pictures, and takes its memory. A short scene has so few that these would spoil
// the median.
constexpr int PicturesToWarmUp = 3;

class Bench final : public GameBench
{
public:
    explicit Bench(std::optional<DrawingQuality> quality) : _quality(quality) {}

    Player& Start(const std::string& start, const PlayersFiles& files, const std::string& assets) override
    {
        const double begin = ProcessorSeconds();
        _game.emplace(EngineOptions{.ScreenSize = {570, 1015}}, start, files);
        if (!assets.empty())
        {
            _game->AddAssets(assets);
        }
        _player.emplace(_game->GetSession()).Advance(SecondsToLoad);
        _start = ProcessorSeconds() - begin;
        return *_player;
    }

    void Measure(const std::function<void()>& play) override
    {
        if (_quality)
        {
            // The pictures taken here are not timed.
            Drawing::Current().SetQuality(*_quality);
            for (int i = 0; i < PicturesToWarmUp; ++i)
            {
                Drawing::Current().Capture();
            }
        }
        double last = ProcessorSeconds();
        // Frames of several calls of Measure add up in the same list.
        _player->OnFrame = [&]
        {
            _frames.push_back(ProcessorSeconds() - last);
            if (_quality && _frames.size() % FramesBetweenPictures == 0)
            {
                Draw();
            }
            // Read again after Draw, so that a picture's cost does not count towards the next
            // frame.
            last = ProcessorSeconds();
        };
        play();
        // The callback refers to the local `last`, so it must not outlive this call.
        _player->OnFrame = {};
    }

    GameResult Result()
    {
        // Without a frame there is neither an average nor a worst one.
        if (_frames.empty())
        {
            throw std::logic_error("A game's benchmark has measured no frame.");
        }
        // The median, since the driver compiles a shader when it is first needed.
        std::ranges::sort(_pictures);
        // With an even number of pictures the median is the upper of the middle two: the third of
        // four.
        return {.FrameMilliseconds =
                    1000 * std::reduce(_frames.begin(), _frames.end()) / static_cast<double>(_frames.size()),
                .WorstFrameMilliseconds = 1000 * std::ranges::max(_frames),
                .DrawingMilliseconds = _pictures.empty() ? 0 : 1000 * _pictures[_pictures.size() / 2],
                .StartMilliseconds = 1000 * _start,
                .Megabytes = MostMemory()};
    }

private:
    void Draw()
    {
        const auto begin = std::chrono::steady_clock::now();
        Drawing::Current().Capture();
        _pictures.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }

    std::optional<DrawingQuality> _quality;
    // The player is declared after the game whose session it uses, and so is destroyed before it.
    std::optional<TestSession> _game;
    std::optional<Player> _player;
    double _start = 0; // all times in seconds
    std::vector<double> _frames;
    std::vector<double> _pictures;
};
}

GameBenchmark::GameBenchmark(const char* name, void (*script)(GameBench&)) : Name(name), Script(script)
{
    All().push_back(this);
}

std::vector<const GameBenchmark*>& GameBenchmark::All()
{
    // Created at the first call, so that benchmarks in other files can register before main, in
    // whatever order their constructors run.
    static std::vector<const GameBenchmark*> all;
    return all;
}

GameResult GameBenchmark::Run(std::optional<DrawingQuality> quality) const
{
    Bench bench(quality);
    Script(bench);
    return bench.Result();
}
}
