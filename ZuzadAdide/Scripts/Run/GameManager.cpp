#include "ZuzadAdide/Scripts/Run/GameManager.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Prototypes/Prototype.h"
#include "Utils/Values/Counted.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Grid/DropIndicator.h"
#include "ZuzadAdide/Scripts/Levels/LevelGenerator.h"
#include "ZuzadAdide/Scripts/Run/RunHud.h"
#include "ZuzadAdide/Scripts/Train/Train.h"
#include "ZuzadAdide/Scripts/Train/TrainCars.h"

#include <fmt/format.h>

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
namespace
{
constexpr const char* Generated = "generated";

// In blocks per second.
constexpr float BoostSpeed = 6;
constexpr float StationSpeed = 1;

constexpr float SlowShare = 0.3f; // speed at the start of a grid, as a share of the normal speed
constexpr int CoinsPerPassanger = 5;
constexpr int CoinsPerGem = 10;
constexpr double StepOfRipple = 0.1; // seconds
constexpr float Semitone = 1.0595f;

// What the player has learned in all runs since the program started.
struct Experience final : EngineSystem
{
    bool HasClosedTrack = false;
};
}

COMPONENT(GameManager, Component, _train, _cars, _hud, _cameraParent, _characterPoint, _dropIndicator, _introAnim,
          _levelCompleteAnim, _rippleSound, _whistle, _gridTemplate, _grids, _levels, _lands, _currentLevel,
          _gridsBetweenStations, _autoDisplace, _piecesToDisplaceAtStart, _trainSpeed, _startSpeed)

void GameManager::OnStart()
{
    _m = Legacy::Manager::Instance();
    _gridsUntilStation = _gridsBetweenStations - 1; // the scene's own grid counts too
    _originalSpeed = _trainSpeed;
    _train->Join(*this);
    _hud->Follow(*this);
    StartFirstGrid();
    if (_grids.size() <= 1)
    {
        CreateNextGrid();
    }
    Legacy::CharacterVisuals::CharacterUpdated().Subscribe(this, &GameManager::SeatCharacter);
    SeatCharacter();
    Legacy::OnSceneEnding(*this, [this] { PayUnfinishedRun(); });
}

void GameManager::SeatCharacter()
{
    _m->GetCharacterVisuals().SetTrackingPoint(*_characterPoint);
}

void GameManager::StartFirstGrid()
{
    CellGrid& first = *_grids.front();
    if (_m->IsIntroDue())
    {
        _m->SetFirstRun(false);
        _trainSpeed = _startSpeed;
        _introAnim->Play();
        FillGrid(first, "Intro");
    }
    else
    {
        FillGrid(first, _levels.at(0));
        first.DisplaceTrackPieces(1);
        _levels.at(1) = Generated; // only a run with the intro has the second level
    }
    const Cell* entry = first.StartCell();
    _isWayFree = entry && first.IsTrackClosed(*entry->GetBlock());
}

// ---- The chain of grids ----

void GameManager::CreateNextGrid()
{
    const CellGrid& previous = *_grids.back();
    CellGrid& grid = _gridTemplate.Instantiate();
    _grids.push_back(grid);
    FillGrid(grid, NextLevelName());

    // If the previous grid has an even number of rows, this leaves half a block between the two.
    const float z = previous.GetNode().Position().z + static_cast<float>(previous.GridSize().y / 2) +
                    static_cast<float>(grid.GridSize().y) * 0.5f + 0.5f;
    grid.GetNode().SetPosition({0, 0, z});

    constexpr std::size_t longestChain = 4;
    if (_grids.size() > longestChain)
    {
        Destroy(_grids.front()->GetNode());
        _grids.erase(_grids.begin());
    }
}

std::string GameManager::NextLevelName()
{
    if (_gridsUntilStation < 1)
    {
        _gridsUntilStation = _gridsBetweenStations;
        _land = (_land + 1) % _lands.size();
        return "Station";
    }
    --_gridsUntilStation;
    _currentLevel = (_currentLevel + 1) % static_cast<int>(_levels.size());
    return _levels[_currentLevel];
}

// If the level cannot be read, a random one is generated, because the train needs cells.
void GameManager::FillGrid(CellGrid& grid, const std::string& levelName)
{
    grid.Join(*this, levelName);
    grid.Settle(_lands.at(_land));
    if (levelName == Generated || !grid.LoadLevel(levelName))
    {
        const CellGrid* previous = _grids.size() > 1 ? _grids[_grids.size() - 2].Get() : nullptr;
        LevelGenerator(grid, previous, _gridsUntilStation == 0).GenerateLevel();
    }
}

void GameManager::DeleteLatesttGrid()
{
    Destroy(_grids.back()->GetNode());
    _grids.pop_back();
}

void GameManager::MoveTrainToNextGrid()
{
    _train->SetBoosting(false);
    CellGrid& ahead = *_grids.back();
    CellGrid& left = **(_grids.end() - 2);
    left.Leave();
    _train->EnterGrid(ahead);
    StartRoutine([train = _train](CancellationToken ct) { return train->TweenToNextGrid(std::move(ct)); });
    _isWayFree = _train->TrackIsComplete();
    _cameraMove = MoveTo(*_cameraParent, ahead.GetNode().Position() + Axis::Forward, 1).Eased(Ease::Linear);
    CreateNextGrid();

    if (ahead.IsStation())
    {
        DepositPassangers();
    }
    if (left.IsStation())
    {
        _cars->LeaveBehind();
    }
    else
    {
        _totalLevel = _totalLevel + 1;
    }
    ChooseSpeed(ahead);
}

void GameManager::ChooseSpeed(const CellGrid& entered)
{
    _slowStart.Stop();
    if (entered.IsStation())
    {
        _trainSpeed = StationSpeed;
    }
    else
    {
        _slowStart = StartRoutine([this](CancellationToken ct) { return TempSlowSpeed(std::move(ct)); });
    }
    constexpr float fastEnough = 1.4f;
    constexpr float growth = 1.06f;
    if (_originalSpeed < fastEnough)
    {
        _originalSpeed *= growth;
    }
}

void GameManager::MoveTrainCarToNextGrid(Train& trainCar)
{
    trainCar.EnterGrid(_train->GetGrid());
    trainCar.CurrentBlock().GetCell().MarkTraveled();
    StartRoutine([car = Ref(trainCar)](CancellationToken ct) { return car->TweenToNextGrid(std::move(ct)); });
}

// ---- Speed ----

void GameManager::SpeedUp()
{
    _trainSpeed = BoostSpeed;
    _train->SetBoosting(true);
}

void GameManager::NormalSpeed()
{
    _trainSpeed = _originalSpeed;
    _train->SetBoosting(false);
}

// The train stays slow if `_originalSpeed` has changed during the delay, which happens as long as it still grows with
// every grid. Otherwise it whistles before it becomes fast.
Task<> GameManager::TempSlowSpeed(CancellationToken ct)
{
    const auto isSlow = [this] { return _trainSpeed == _originalSpeed * SlowShare; };
    _trainSpeed = _originalSpeed * SlowShare;
    co_await Delay(3);
    if (isSlow())
    {
        _whistle->Play();
        _whistle->Get<ParticleEmitter>()->Play();
    }
    co_await Delay(1);
    if (isSlow())
    {
        _trainSpeed = _originalSpeed;
    }
}

// ---- Closed tracks ----

void GameManager::CheckWay()
{
    _isWayFree = _isWayFree || _train->TrackIsComplete();
}

void GameManager::CheckIfLevelComplete(Block& movedBlock)
{
    _hasSwapped = true;
    const bool wasWayFree = _isWayFree;
    _isWayFree = _train->TrackIsComplete();
    CellGrid& grid = movedBlock.GetCell().GetGrid();
    const Block& entry = *grid.StartCell()->GetBlock();
    const bool carriesTrain = &grid == &_train->GetGrid();
    if (!_isWayFree || (!carriesTrain && !grid.IsTrackClosed(entry)))
    {
        return;
    }
    // A swap beside a track that is closed already, as on a newcomer's first grid, shows no understanding.
    if (!wasWayFree || !carriesTrain)
    {
        Engine::Current().Get<Experience>().HasClosedTrack = true;
    }
    movedBlock.MarkComplete();
    movedBlock.PlayClip("Block Complete");
    // Two ripples start at the moved block: one runs on to the exit, the other back towards the entry.
    const Block& exit = *grid.EndCell()->GetBlock();
    constexpr bool reverse = true;
    AnimatePath(GetBlockPath(movedBlock, exit, !reverse), grid).Forget();
    AnimatePath(GetBlockPath(entry, movedBlock, reverse), grid).Forget();
}

// The blocks after `startBlock`, in the direction of the train.
std::vector<Ref<Block>> GameManager::GetBlockPath(const Block& startBlock, const Block& endBlock, bool reverse)
{
    std::vector<Ref<Block>> path;
    const CellGrid& grid = startBlock.GetCell().GetGrid();
    const Block* last = &startBlock;
    while (last != &endBlock)
    {
        const Cell* cell = grid.GetNeighbour(last->GetCell(), last->ExitDirection());
        Block* const next = cell ? cell->GetBlock() : nullptr;
        if (!next || next == &startBlock || std::ranges::count(path, next) > 0)
        {
            break;
        }
        path.emplace_back(next);
        last = next;
    }
    if (reverse)
    {
        std::ranges::reverse(path);
    }
    return path;
}

// Animates one block after the other, up to the train. Each step calls `LevelComplete`, which does nothing once the
// train has left the grid.
Task<> GameManager::AnimatePath(std::vector<Ref<Block>> path, Ref<CellGrid> grid)
{
    float pitch = 1;
    for (const Ref<Block>& block : path)
    {
        if (block->GetCell().IsTraveled())
        {
            LevelComplete(*grid);
            co_return;
        }
        block->PlayClip("Block Complete");
        _rippleSound->Pitch = pitch;
        _rippleSound->Play();
        pitch *= Semitone;
        co_await Delay(StepOfRipple);
        LevelCompleteDelay(grid).Forget();
    }
}

Task<> GameManager::LevelCompleteDelay(Ref<CellGrid> grid)
{
    co_await Delay(StepOfRipple);
    LevelComplete(*grid);
}

void GameManager::LevelComplete(const CellGrid& grid)
{
    if (grid.IsComplete())
    {
        return;
    }
    for (const Ref<Cell>& cell : grid.Cells())
    {
        if (cell->IsTraveled())
        {
            cell->GetBlock()->PlayClip("Block Complete Collect");
        }
    }
    SpeedUp();
    if (_celebratedGrid != &grid)
    {
        _celebratedGrid = grid;
        _levelCompleteAnim->Play();
    }
}

// ---- Stations, coins and the end ----

void GameManager::DepositPassangers()
{
    const int passangers = _cars->Passangers();
    const int earnings = passangers * CoinsPerPassanger;
    _hud->ShowStation(_train->GetGrid().LandName(), passangers, earnings);
    _coins = _coins + earnings;
    _cars->ClearPassangers();
}

void GameManager::CreateCoin(Vector3 startPosition)
{
    _hud->FlyCoin(startPosition, [this] { _coins = _coins + 1; });
}

void GameManager::GameOver()
{
    if (IsOver())
    {
        return;
    }
    // Only a train with cars counts as stuck, and goes on if the player still mends the track.
    for (const Ref<Train>& car : _cars->Cars())
    {
        _stuck = true;
        car->ResetTrain();
    }
    ShakeRotation(*_train, {0, 0, 20}, 0.9);
    const int gems = EarnedGems();
    _hud->ShowGameOver(DescribeEnd(), gems);
    if (gems > 0)
    {
        _m->AddGemsAnimated(gems, 0.7);
        _m->SaveGameData();
    }
}

int GameManager::EarnedGems() const
{
    return _coins / CoinsPerGem;
}

void GameManager::PayUnfinishedRun()
{
    if (const int gems = EarnedGems(); gems > 0 && !IsOver())
    {
        _m->AddGems(gems);
        _m->SaveGameData();
    }
}

bool GameManager::KnowsHowToPlay()
{
    return Engine::Current().Get<Experience>().HasClosedTrack;
}

bool GameManager::IsOver() const
{
    return _hud->IsGameOverShown();
}

std::string GameManager::DescribeEnd() const
{
    if (!_hasSwapped)
    {
        return "Drag a piece of track into the gap\nbefore the train gets there!";
    }
    const std::string result =
        _totalLevel == 1 ? "The train was quicker this time." : fmt::format("You reached board {}!", _totalLevel.Get());
    const bool isStationAhead = _grids.back()->IsStation();
    // Counts the grid ahead, the grids still to be created, and the station.
    const int boardsToStation = isStationAhead ? 1 : 1 + _gridsUntilStation + 1;
    const std::size_t next = isStationAhead ? _land : (_land + 1) % _lands.size();
    return fmt::format("{}\n{} to {}.", result, Utils::Counted(boardsToStation, "more board", "more boards"),
                       _lands[next].Name);
}

void GameManager::Advise(const std::string& text)
{
    if (!IsOver())
    {
        _hud->Advise(text);
    }
}

void GameManager::Displace()
{
    _train->GetGrid().DisplaceTrackPieces(2);
}
}
