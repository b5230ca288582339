#include "Application/Scripts/Startup/StandIns.h"

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameLeaderboards/IGameLeaderboardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/PregameChestUnlocking/IPregameChestUnlockingController.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Ref.h"
#include "Engine/Services/Container.h"
#include "Utils/Values/BreadCrumb.h"

// One class for each, so that a feature that arrives only takes its own away.
namespace Corvalenta::Application
{
namespace
{
template <class Interface>
class StandIn : public Service, public Interface
{
protected:
    StandIn()
    {
        constexpr std::string_view name = Corvalenta::Detail::TypeName<Interface>();
        LogInfo("{} is a stand-in.", name.substr(name.rfind(':') + 1));
    }
};

class GameLeaderboards final : public StandIn<IGameLeaderboardsController>
{
    Task<> Setup(CancellationToken ct) override { return {}; }
};

class GameSelection final : public StandIn<IGameSelectionController>
{
    Event<GameId>& NextGameRequested() override { return _nextGameRequested; }
    bool ShouldShowForcedSecondGameTutorial() const override { return false; }
    bool ShouldShowGameSelectionTutorial() const override { return false; }
    bool IsGameSelectionAvailable() const override { return false; }
    const ReadOnlyProperty<bool>& IsGameSelectionLocked() const override { return _isLocked; }
    bool IsPlayingPromotedGame() const override { return false; }
    Task<> Setup(CancellationToken ct) override { return {}; }
    Task<std::optional<GameId>> ShowGameSelectionUI(GameId currentGame, Utils::BreadCrumb source,
                                                    std::function<void()> onShowComplete, bool isClosingAllowed,
                                                    std::optional<std::string> gameFeatureId,
                                                    CancellationToken ct) override
    {
        co_return currentGame;
    }
    Task<> TryShowGameCrossPromotionUI(GameId currentGame, CancellationToken ct) override { return {}; }
    bool HasNewPromotedGames() const override { return false; }
    void UpdateGameSelectionLockedState() override {}
    void SchedulePromotedGamePath(std::string path) override {}
    void LockInCurrentPromotedGamePath() override {}
    Utils::Scope RegisterGameFeatureProvider(IGameSelectionGameFeatureProvider& provider) override { return {}; }
    void ContinueCurrentGame() override {}
    void ForceUnhiddenFlag() override {}

    Event<GameId> _nextGameRequested;
    ReadOnlyProperty<bool> _isLocked{true};
};

class GameUnlocking final : public StandIn<IGameUnlockingController>
{
    Event<GameId>& NewAvailableGame() override { return _newAvailableGame; }
    Task<> Setup(CancellationToken ct) override { return {}; }
    std::vector<GameId> GetUnlockedGames() const override { return {GameId("ExampleGame")}; }
    // A new player needs something to begin with.
    std::vector<GameUnlockRequirement> GetUnlocks() const override
    {
        return {{.Game = GameId("ExampleGame"), .Unlocked = true}};
    }
    std::optional<GameId> UnlockNextGame() override { return {}; }
    void UnlockSpecificGame(const GameId& gameId) override {}
    const IRewardConfig& GetEffectiveUnlockFromConfig(const IRewardConfig& config, int skipNextGames) const override
    {
        return config;
    }
    GameUnlockOffer GenerateGameUnlockOffer(const GameId& gameId) const override { return {gameId, 0}; }
    Task<bool> TryPurchaseGameUnlockOffer(GameUnlockOffer offer, Utils::BreadCrumb source,
                                          CancellationToken ct) override
    {
        co_return false;
    }

    Event<GameId> _newAvailableGame;
};

class PregameChestUnlocking final : public StandIn<IPregameChestUnlockingController>
{
    Task<> HandleShowingAllPendingChests(CancellationToken ct) override { return {}; }
};

class DailyLoginRewards final : public StandIn<IDailyLoginRewardsController>
{
    Task<> ShowDailyRewardWindow(CancellationToken ct) override { return {}; }
    Task<> TryShowDailyRewardFlow(CancellationToken ct) override { return {}; }
};

class ChestRewards final : public StandIn<IChestRewardsController>
{
    std::vector<ChestProgressionStep> IncreaseChestProgression(const GameId& gameId, Utils::Permille increase) override
    {
        return {};
    }
    Task<> ShowChestRewardProgress(std::vector<ChestProgressionStep> steps, float openingDelay, std::string source,
                                   CancellationToken ct) override
    {
        return {};
    }
    Task<const IRewardConfig*> OpenHiddenChest(ChestId chestId, CancellationToken ct,
                                               std::vector<std::function<void()>> preclaimActions) override
    {
        co_return nullptr;
    }
    Task<Owned<RewardHandler>> RollChestReward(const IChestConfig& chestConfig, CancellationToken ct) override
    {
        return {};
    }
};
}

void StandInsInstaller::InstallBindings(Container& container) const
{
    container.Bind<GameLeaderboards, IGameLeaderboardsController>();
    container.Bind<GameSelection, IGameSelectionController>();
    container.Bind<GameUnlocking, IGameUnlockingController>();
    container.Bind<PregameChestUnlocking, IPregameChestUnlockingController>();
    container.Bind<DailyLoginRewards, IDailyLoginRewardsController>();
    container.Bind<ChestRewards, IChestRewardsController>();
}
}
