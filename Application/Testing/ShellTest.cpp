/*
 * Drives the whole application inside a test. Consent, assets and a save record are put in place
 * first, and then frames run until an idle game has taken over, so that the test has the shell to
 * itself. That idle game is described by generated JSON, and a flag on its controller tells when
 * it has begun. Analytics reports are read back from the engine's log, from a starting line that
 * moves forward with each restart.
 */
#include "Application/Testing/ShellTest.h"

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UserConsent/UserConsentController.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>

namespace Corvalenta::Application
{
namespace
{
class IdleGameController final : public Service, public IGameController
{
public:
    explicit IdleGameController(ILoadingScreenController& loadingScreen) : _loadingScreen(loadingScreen) {}

    Task<GameId> Run(CancellationToken ct) override
    {
        co_await _loadingScreen.HideLoadingScreen(ct);
        // Set only after the loading screen has gone, so a test that waits for this flag does not
        // begin underneath that screen.
        HasBegun = true;
        // The game stays the current one because this wait does not end. The return after it only
        // satisfies the result type.
        co_await Forever();
        co_return GameId();
    }

    bool HasBegun = false;

private:
    ILoadingScreenController& _loadingScreen;
};

std::string ContextOf(const std::string& game)
{
    // Doubled braces come out as single ones. For "ExampleGame", the key becomes
    // "ExampleGame/Context" and the id "ExampleGame".
    return fmt::format(R"({{ "key": "{0}/Context", "template": {{
        "IdleGameContext": {{ "id": "{0}", "gamePreviewConfig": null }} }} }})",
                       game);
}
}

class IdleGameContext final : public GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const GameId& GetGameId() const override { return _id; }
    std::string DisplayName() const override { return *_id.Value(); }
    std::string ShortCode() const override { return _shortCode; }

private:
    void InstallContextBindings(Container& container) override
    {
        // Bound under its own type too, because AwaitIdleGame resolves the concrete class to read
        // HasBegun.
        container.Bind<IdleGameController, IGameController>();
    }

    GameId _id;
    std::string _shortCode = "t";
};
COMPONENT(IdleGameContext, GameContext, _id, _shortCode)

void ShellTest::Begin(const ShellOptions& options)
{
    for (const std::string& error : options.ExpectedErrors)
    {
        ExpectError(error);
    }
    constexpr bool hasConsent = true;
    MakeOwned<UserConsentController>(GetEngine().GetPreferences())
        ->SetConsent(hasConsent, /*isLegalAge=*/true, hasConsent);
    // This is early enough: the application looks for its games some frames after its first scene has loaded.
    for (const std::string& game : options.Games)
    {
        AddAssets(ContextOf(game));
    }
    if (!options.Assets.empty())
    {
        AddAssets(options.Assets);
    }
    // A real game takes precedence: the idle games are then only registered, and nothing waits for
    // them. If both options are empty, the name below is empty too, and no save record is written.
    _awaitsIdleGame = options.RealGame.empty() && !options.Games.empty();
    if (const std::string& game = _awaitsIdleGame ? options.Games.front() : options.RealGame; !game.empty())
    {
        // The temporary stream closes at the end of the statement, so the file is complete before
        // any frame is awaited. The comma depends on SavedState, since JSON allows none before the
        // closing brace.
        std::ofstream(GetEngine().Options().DataFolder / "save_state.json")
            << fmt::format(R"({{ "LastSavedVersion": "1.0.0", "CurrentGame": "{}"{}{} }})", GameId(game).ToString(),
                           options.SavedState.empty() ? "" : ", ", options.SavedState);
    }
    AwaitIdleGame();
}

void ShellTest::AwaitIdleGame()
{
    // Looks up the context anew at each call, so it also works after a restart, when a pointer
    // kept from before would be stale.
    const auto hasBegun = []
    {
        const auto* const game = FindInScenes<IdleGameContext>(Search::All);
        return game && game->GetContainer().Resolve<IdleGameController>().HasBegun;
    };
    if (_awaitsIdleGame)
    {
        Await(hasBegun, "the game runs", 20);
    }
}

void ShellTest::RestartApplication()
{
    // Taken before the restart, so that the reports of the new start already count.
    _firstLine = Log().size();
    Restart();
    AwaitIdleGame();
}

void ShellTest::Finish(Task<> task, double limit)
{
    // A task without a promise has ended already.
    if (task.GetPromise())
    {
        // The explicit <void> selects the template. A plain call would prefer this overload and
        // recurse. The template dereferences the promise, hence the check above.
        Finish<void>(std::move(task), limit);
    }
}

const ApplicationSaveState& ShellTest::State() const
{
    return Get<ISaveStateController>().GetCurrentState();
}

bool ShellTest::Modify(const SaveStateCommand& command) const
{
    return Get<ISaveStateController>().ModifyState(command);
}

std::vector<std::string> ShellTest::Reports() const
{
    std::vector<std::string> reports;
    std::copy_if(Log().begin() + static_cast<std::ptrdiff_t>(_firstLine), Log().end(), std::back_inserter(reports),
                 [](const std::string& line) { return line.starts_with("Analytics: "); });
    return reports;
}

std::string ShellTest::FirstMissing(const std::vector<std::string>& reportsInOrder) const
{
    const std::vector<std::string> reports = Reports();
    auto next = reports.begin();
    for (const std::string& report : reportsInOrder)
    {
        // Continues behind the last match, so order and repetition count: {"a", "a"} needs two
        // such lines. The whole line must be equal, parameters included.
        next = std::find(next, reports.end(), "Analytics: " + report);
        if (next == reports.end())
        {
            return report;
        }
        ++next;
    }
    return "";
}

bool ShellTest::HasReported(const std::string& report) const
{
    return FirstMissing({report}).empty();
}

int ShellTest::CountLogged(std::string_view text) const
{
    // Searches the whole log, including lines from before a restart, unlike Reports.
    return static_cast<int>(std::ranges::count_if(Log(), [&](const std::string& line) { return line.contains(text); }));
}

void ShellTest::TapHastily(const std::vector<Spot>& spots, double secondsBetween)
{
    std::vector<Vector2> pixels;
    for (const Spot& spot : spots)
    {
        pixels.push_back(spot.Look().Pixel);
    }
    for (const Vector2& pixel : pixels)
    {
        GetEngine().Get<Input>().Post(FingerDown{0, pixel});
        GetEngine().Get<Input>().Post(FingerUp{0, pixel});
        Advance(secondsBetween);
    }
}

std::string ShellTest::OpenScreens() const
{
    std::string screens;
    for (const Canvas* const canvas : UISystem::Current().Canvases())
    {
        const auto* const root = canvas->Get<UIRootBase>();
        // A canvas without a UIRootBase, or whose root has no shown handle, is no open screen and
        // is skipped.
        const UIHandle* const screen = root ? root->ShownHandle() : nullptr;
        if (screen && !screen->IsFloatedOnTop() && screen->Layer() != UILayer::Passing)
        {
            screens += canvas->GetNode().Name() + " ";
        }
    }
    return screens;
}

void ShellTest::SavePicture(const std::string& name) const
{
    if (const char* const folder = std::getenv("PICTURES"))
    {
        Drawing::Current().Screenshot(std::filesystem::path{folder} / (name + ".png"));
    }
}
}
