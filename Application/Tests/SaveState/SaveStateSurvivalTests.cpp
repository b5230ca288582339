#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Engine/Engine.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <unistd.h>

namespace Corvalenta::Application
{
namespace
{
// On every day the player earns a coin with a page, which is full of the day's number.
struct Diary
{
    int Day = 0;
    std::vector<int> Page;
    void Fields(FieldVisitor& visit);
};
FIELDS(Diary, Day, Page)

int WordsOn(int day)
{
    return 1000 + day % 10;
}

struct FillPage
{
    void Execute(Diary& diary) const
    {
        ++diary.Day;
        diary.Page.assign(WordsOn(diary.Day), diary.Day);
    }
};

struct EarnWithPage
{
    std::vector<SaveStateCommand> FollowUpCommands{FillPage{}};
    void Execute(ApplicationSaveState& state) const { ++state.SoftCurrency; }
};

class Player
{
public:
    explicit Player(const std::filesystem::path& folder)
        : _engine({.DataFolder = folder}),
          _store(MakeOwned<SaveStateController>(_engine.GetFiles(), _engine.GetPlatform())),
          _diary(_store->GetCurrentState<Diary>(GameId{"diary"})),
          _application(_store->GetCurrentState())
    {
    }

    // The last day, or -1 if anything of it is missing.
    int Day() const
    {
        const auto wordsOfDay = std::ranges::count(_diary.Page, _diary.Day);
        const bool isWhole = _diary.Day == 0 || wordsOfDay == WordsOn(_diary.Day);
        return isWhole && _application.SoftCurrency == _diary.Day ? _diary.Day : -1;
    }

    void PlayOneDay()
    {
        const bool isInstant = _diary.Day % 100 == 99; // seldom, because it waits for the disk
        _store->ModifyState(EarnWithPage{}, isInstant ? SerializationTime::Instant : SerializationTime::NextFrame);
        _engine.RunFrame();
    }

    // After the first day the kernel ends the process wherever it is. The time is counted in such days, since
    // the sanitizers and a busy machine make them many times as long.
    void PlayUntilKilled(double days)
    {
        const auto begin = std::chrono::steady_clock::now();
        PlayOneDay();
        const std::chrono::duration<double, std::micro> day = std::chrono::steady_clock::now() - begin;
        constexpr double longest = 900'000; // microseconds, because `ualarm` refuses a whole second
        ualarm(static_cast<useconds_t>(std::clamp(days * day.count(), 1.0, longest)), 0);
        while (true)
        {
            PlayOneDay();
        }
    }

private:
    Engine _engine;
    Owned<SaveStateController> _store;
    const Diary& _diary;
    const ApplicationSaveState& _application;
};

TEST(SaveState, SurvivesBeingKilledAtAnyMoment)
{
    const TemporaryFolder folder;
    std::mt19937 random{1};
    int day = 0;
    int unfinishedSaves = 0;
    for (int i = 0; i < 200; ++i)
    {
        const double days = std::uniform_real_distribution{0.0, 4.0}(random);
        EXPECT_EXIT(Player{folder.Path()}.PlayUntilKilled(days), testing::KilledBySignal(SIGALRM), "");
        unfinishedSaves += exists(folder.Path() / "unfinished_saves.json");

        const int savedDay = Player{folder.Path()}.Day();
        ASSERT_GT(savedDay, day) << "after " << i + 1 << " kills";
        day = savedDay;
    }
    EXPECT_GT(unfinishedSaves, 0) << "Some kills must come in the middle of a save";
    EXPECT_FALSE(exists(folder.Path() / "diary.json.bad"));
}
}
}
