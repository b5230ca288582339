#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tweens/TweenSlot.h"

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

// Controls a run: the chain of grids, how fast the train is, what closed tracks, passengers and the end bring.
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
    // The run is over, but trains that find a way go on.
    bool IsStuck() const { return _stuck; }
    void SetStuck(bool isStuck) { _stuck = isStuck; }

    const ReadOnlyProperty<int>& TotalLevel() const { return _totalLevel; }
    const ReadOnlyProperty<int>& Coins() const { return _coins; }
    // The train came to a track that is closed already: all that is left to do is to hurry.
    const ReadOnlyProperty<bool>& IsWayFree() const { return _isWayFree; }
    // Oldest first. Once the run has started the locomotive is on the last but one.
    const std::vector<Ref<CellGrid>>& Grids() const { return _grids; }
    // How many swaps a grid makes when it starts.
    int PiecesToDisplace() const { return _autoDisplace ? _totalLevel + _piecesToDisplaceAtStart : 0; }

    void CreateNextGrid();
    void DeleteLatesttGrid();
    // These are called at the exit of a grid.
    void MoveTrainToNextGrid();
    void MoveTrainCarToNextGrid(Train& trainCar);

    // After every swap.
    void CheckIfLevelComplete(Block& movedBlock);
    // When a train cannot enter its next block.
    void GameOver();

    void SpeedUp();
    void NormalSpeed();
    // It counts once it has flown to the counter.
    void CreateCoin(Vector3 startPosition);
    void Displace();

private:
    void StartFirstGrid();
    void SeatCharacter();
    void FillGrid(CellGrid& grid, const std::string& levelName);
    std::string NextLevelName();
    Task<> TempSlowSpeed(CancellationToken ct);
    void DepositPassangers();

    static std::vector<Ref<Block>> GetBlockPath(const Block& startBlock, const Block& endBlock, bool reverse);
    Task<> AnimatePath(std::vector<Ref<Block>> path, Ref<CellGrid> grid);
    Task<> LevelCompleteDelay(Ref<CellGrid> grid);
    void LevelComplete(const CellGrid& grid);

    Ref<Train> _train;
    Ref<TrainCars> _cars;
    Ref<RunHud> _hud;
    Ref<Node> _cameraParent;
    Ref<Node> _characterPoint; // where the player's character rides
    Ref<DropIndicator> _dropIndicator;
    Ref<ClipPlayer> _introAnim;
    Ref<ClipPlayer> _levelCompleteAnim;
    Ref<AudioSource> _rippleSound;
    Template<CellGrid> _gridTemplate;
    std::vector<Ref<CellGrid>> _grids;

    std::vector<std::string> _levels; // in turn; "generated" stands for a new one
    int _currentLevel = 0;
    int _gridsBetweenStations = 3;
    bool _autoDisplace = false;
    int _piecesToDisplaceAtStart = 0;
    float _trainSpeed = 1;
    float _startSpeed = 1.3f; // during the intro

    Ref<Legacy::Manager> _m;  // the player's gems and character
    float _originalSpeed = 1; // cruise speed, which grows with every grid
    int _gridsUntilStation = 0;
    Property<int> _totalLevel{1};
    Property<int> _coins;
    int _flyingCoins = 0;
    Property<bool> _isWayFree;
    bool _stuck = false;
    Routine _slowStart;
    TweenSlot _cameraMove;
};
}
