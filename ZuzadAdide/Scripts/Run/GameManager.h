#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tweens/TweenSlot.h"
#include "ZuzadAdide/Scripts/Grid/Land.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class AudioSource;
class ClipPlayer;
}

namespace Corvalenta::Legacy
{
class Manager;
}

namespace Corvalenta::ZuzadAdide
{
class Block;
class CellGrid;
class DropIndicator;
class RunHud;
class Train;
class TrainCars;

// Controls a run: the chain of grids, the speed of the train, the rewards for closed tracks and passengers, and the
// end.
class GameManager final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    Train& GetTrain() const { return *_train; }
    TrainCars& Cars() const { return *_cars; }
    DropIndicator& GetDropIndicator() const { return *_dropIndicator; }

    // Blocks per second, for all trains.
    float TrainSpeed() const { return _trainSpeed; }
    // True after a train with cars has come to a gap, until one of its vehicles can go on.
    bool IsStuck() const { return _stuck; }
    void SetStuck(bool isStuck) { _stuck = isStuck; }
    // True once the player has been told that the run has ended.
    bool IsOver() const;
    // True once the player has closed a track since the program started, in this run or an earlier one.
    static bool KnowsHowToPlay();

    // Begins with 1, and grows with each grid that the train has passed, but not with stations.
    const ReadOnlyProperty<int>& TotalLevel() const { return _totalLevel; }
    const ReadOnlyProperty<int>& Coins() const { return _coins; }
    // True if the track was closed when the train entered the grid or after the last drag: the player may speed up.
    const ReadOnlyProperty<bool>& IsWayFree() const { return _isWayFree; }
    // The oldest grid first. During the run, the locomotive is on the last but one.
    const std::vector<Ref<CellGrid>>& Grids() const { return _grids; }
    // How many track pieces a new grid swaps with plain blocks.
    int PiecesToDisplace() const { return _autoDisplace ? _totalLevel + _piecesToDisplaceAtStart : 0; }

    void CreateNextGrid();
    void DeleteLatesttGrid(); // nothing in the game calls this
    // Called when the locomotive or a car reaches the exit of its grid.
    void MoveTrainToNextGrid();
    void MoveTrainCarToNextGrid(Train& trainCar);

    // Called when the player has put a block back. In the air, that block may have been the only gap in the track.
    void CheckWay();
    // Called after every swap of the player.
    void CheckIfLevelComplete(Block& movedBlock);
    // Called when the locomotive or a car has no next block to enter.
    void GameOver();

    void SpeedUp();
    void NormalSpeed();
    // Lets a coin fly to the counter, where it is added when it arrives.
    void CreateCoin(Vector3 startPosition);
    // For a developer's key: swaps two pieces of track on the train's grid with plain blocks.
    void Displace();
    // Shows a short advice on the screen.
    void Advise(const std::string& text);

private:
    void StartFirstGrid();
    void SeatCharacter();
    void FillGrid(CellGrid& grid, const std::string& levelName);
    std::string NextLevelName();
    void ChooseSpeed(const CellGrid& entered);
    Task<> TempSlowSpeed(CancellationToken ct);
    void DepositPassangers();

    static std::vector<Ref<Block>> GetBlockPath(const Block& startBlock, const Block& endBlock, bool reverse);
    Task<> AnimatePath(std::vector<Ref<Block>> path, Ref<CellGrid> grid);
    Task<> LevelCompleteDelay(Ref<CellGrid> grid);
    void LevelComplete(const CellGrid& grid);

    int EarnedGems() const;
    // Pays the gems to a player who closes the program before the run has ended.
    void PayUnfinishedRun();
    std::string DescribeEnd() const;

    Ref<Train> _train;
    Ref<TrainCars> _cars;
    Ref<RunHud> _hud;
    Ref<Node> _cameraParent;
    Ref<Node> _characterPoint; // the place of the player's character on the locomotive
    Ref<DropIndicator> _dropIndicator;
    Ref<ClipPlayer> _introAnim;
    Ref<ClipPlayer> _levelCompleteAnim;
    Ref<AudioSource> _rippleSound;
    Ref<AudioSource> _whistle; // its node also lets off steam
    Template<CellGrid> _gridTemplate;
    std::vector<Ref<CellGrid>> _grids;

    std::vector<std::string> _levels; // played one after the other; "generated" means a random level
    int _currentLevel = 0;
    std::vector<Land> _lands; // the run begins in the first one, and each station leads to the next
    std::size_t _land = 0;    // the land of the newest grid
    int _gridsBetweenStations = 3;
    bool _autoDisplace = false;
    int _piecesToDisplaceAtStart = 0;
    float _trainSpeed = 1;
    float _startSpeed = 1.3f; // speed during the intro

    Ref<Legacy::Manager> _m;    // has the player's gems and character
    float _originalSpeed = 1;   // the normal speed, which grows from grid to grid up to a limit
    int _gridsUntilStation = 0; // grids still to be created before the next station
    Property<int> _totalLevel{1};
    Property<int> _coins;
    Property<bool> _isWayFree;
    Ref<const CellGrid> _celebratedGrid; // the last one that was announced as complete
    bool _stuck = false;
    Routine _slowStart;
    TweenSlot _cameraMove;
    bool _hasSwapped = false; // false for a player who has only watched
};
}
