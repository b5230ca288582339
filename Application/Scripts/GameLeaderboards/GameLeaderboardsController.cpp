/*
 * Connects the leaderboards with the game selection, the saved state and the mission road. Points
 * gained on the mission road become score through a command, and `Setup` raises the opponents'
 * lead by the time that has passed. When the game selection asks for a game's feature, the
 * controller copies the player's score and the lead from the saved state into a new object. That
 * object later loads the page, the settings and the opponents, ranks the entries and fills the
 * list.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsController.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardUI.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsCommands.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsConfig.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsHelper.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsSaveState.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Tasks/Flows.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* PageKey = "Application/GameLeaderboards/GameLeaderboardGameSelectionFeature";

// The leaderboard of one game, with the player's score at the time when this object was made.
class Feature final : public IGameSelectionGameFeature
{
public:
    // The two providers and the avatars controller are kept as references, so they must outlive
    // this object.
    Feature(GameId gameId, GameLeaderboardEntry player, int scoreDecay,
            IAddressableResourcesProvider<GameLeaderboardsConfig>& config,
            IAddressableResourcesProvider<GameLeaderboardConfig>& opponents, IAvatarsController& avatars)
        : _gameId(std::move(gameId)),
          _player(std::move(player)),
          _scoreDecay(scoreDecay),
          _config(config),
          _opponents(opponents),
          _avatars(avatars)
    {
    }

    std::string FeatureId() const override { return "leaderboard"; }
    int Order() const override { return 2; } // any number would do: no other feature has a part of the page yet

    // Returns the page even if it could not be filled, for example without settings. The result is
    // null if there is no page.
    Task<Node*> LoadAndInstantiate(Node& parent, CancellationToken ct) override
    {
        // The three loads run side by side. The opponents are looked up by the id's unified text,
        // so the spelling of the id does not matter.
        const auto [page, config, opponents] =
            co_await WhenAll(InstantiatePage(parent, ct), _config.Get(ct), _opponents.Get({_gameId.ToString()}, ct));
        const Ref<GameLeaderboardGameSelectionFeatureUI> list =
            page ? page->Get<GameLeaderboardGameSelectionFeatureUI>() : nullptr;
        // Without settings there is no way to work out scores. Missing opponents are replaced by
        // an empty configuration instead. With a score of 200 and a decay of 30, the opponents'
        // curves are read at 230, while the player's own entry keeps 200.
        if (list && config)
        {
            // With time, the opponents went on as if the player had gained `_scoreDecay` points.
            const std::vector<GameLeaderboardEntry> entries =
                GameLeaderboardsHelper::RankEntries(config->GetScores(opponents ? *opponents : GameLeaderboardConfig{},
                                                                      Utils::AddSaturated(_player.Score, _scoreDecay)),
                                                    _player, *config);
            const auto icons = co_await _avatars.GetIconsForAvatarsWithDisposalTarget(AvatarsOf(entries), *page, ct);
            // The page can be destroyed during the wait for the icons, so the reference is tested
            // once more before it is used.
            if (list)
            {
                list->Setup(entries, icons);
            }
        }
        co_return page.Get();
    }

private:
    static Task<Ref<Node>> InstantiatePage(Node& parent, CancellationToken ct)
    {
        co_return co_await InstantiateAsync<Node>(PageKey, &parent);
    }

    // The ids are in the order of the entries, and an avatar that several entries use is repeated.
    static std::vector<AvatarId> AvatarsOf(const std::vector<GameLeaderboardEntry>& entries)
    {
        std::vector<AvatarId> avatars;
        for (const GameLeaderboardEntry& entry : entries)
        {
            avatars.emplace_back(entry.AvatarId);
        }
        return avatars;
    }

    GameId _gameId;
    // Its rank is still 0, because ranks are given only when the page is loaded.
    GameLeaderboardEntry _player;
    // Read from the same state as the score, so that the two fit together.
    int _scoreDecay;
    IAddressableResourcesProvider<GameLeaderboardsConfig>& _config;
    IAddressableResourcesProvider<GameLeaderboardConfig>& _opponents;
    IAvatarsController& _avatars;
};
}

// Stores the references and registers nothing. The controller takes part only after `Initialize`.
GameLeaderboardsController::GameLeaderboardsController(IGameSelectionController& gameSelection,
                                                       ISaveStateController& saveState, ITimeController& time,
                                                       IAddressableResourcesProvider<GameLeaderboardsConfig>& config,
                                                       IAddressableResourcesProvider<GameLeaderboardConfig>& opponents,
                                                       IAvatarsController& avatars, IPlatform& platform)
    : _gameSelection(gameSelection),
      _saveState(saveState),
      _time(time),
      _config(config),
      _opponents(opponents),
      _avatars(avatars),
      _platform(platform)
{
}

// Has to run before points are gained, because gains from before the subscription do not reach the
// leaderboard's score.
void GameLeaderboardsController::Initialize()
{
    _registration = _gameSelection.RegisterGameFeatureProvider(*this);
    _saveState.SubscribeToChanges<MissionRoadGainPointsCommand>(this, &GameLeaderboardsController::OnPointsGained);
}

void GameLeaderboardsController::OnPointsGained(const MissionRoadGainPointsCommand& command)
{
    // Subscribers also hear of gains that the mission road refuses, which are those of 0 points or less.
    if (command.Amount > 0)
    {
        // A gain of 5 points adds 5 to the score in that game and takes up to 5 from the
        // opponents' lead.
        _saveState.ModifyState(IncreasePlayerScoreSaveStateCommand{command.Game, command.Amount});
    }
}

// A further call adds only the time since the previous one, because the command saves the time at
// which it ran.
Task<> GameLeaderboardsController::Setup(CancellationToken ct)
{
    // Without settings the state is not touched. The last activity time then stays as it was, and
    // the next successful call covers the whole span.
    if (const GameLeaderboardsConfig* const config = co_await _config.Get(ct))
    {
        _saveState.ModifyState(UpdateOfflineLeaderboardDecaySaveStateCommand{
            _time.UtcNow(), config->OfflineScoreDecayPerMinute, config->MaxOfflineScoreDecay});
    }
}

// Each call makes a new object from the current state. One that was made earlier does not follow
// later changes of the score.
std::shared_ptr<IGameSelectionGameFeature> GameLeaderboardsController::Get(const GameId& gameId)
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    // The avatar's id is empty if none has been chosen. The player always counts as online, while
    // the opponents' status comes from their curves.
    const GameLeaderboardEntry player{.PlayerName = "You",
                                      .AvatarId = state.AvatarsSaveState->Current.value_or(""),
                                      .CountryId = _platform.RegionCode(),
                                      .Score = state.GameLeaderboardsSaveState->GetScore(gameId),
                                      .IsPlayer = true,
                                      .IsOnline = true};
    return std::make_shared<Feature>(gameId, player, state.GameLeaderboardsSaveState->GetDecay(gameId), _config,
                                     _opponents, _avatars);
}
}
