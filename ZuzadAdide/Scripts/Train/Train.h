#pragma once

#include "Engine/Scene/Component.h"
#include "ZuzadAdide/Scripts/Train/Passanger.h"

#include <vector>

namespace Corvalenta
{
class ClipPlayer;
class ParticleEmitter;
}

namespace Corvalenta::ZuzadAdide
{
class Block;
class CellGrid;
class GameManager;

// The locomotive, or a car behind it. It drives by itself from block to block for as long as the track goes on.
class Train final : public Component
{
public:
    // It starts after the grid on which it stands.
    static constexpr int UpdateOrder = 2;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void Join(GameManager& manager);
    CellGrid& GetGrid() const { return *_grid; }
    Block& CurrentBlock() const { return *_currentBlock; }

    // Drives through the current block and on from there.
    void Move();
    void ResetTrain() { _drive.Stop(); }
    // Leaves it where it is, for good.
    void DisableTrain();

    // Puts a new car where the vehicle ahead of it is.
    void Couple(const Train& ahead);
    // Gives it the entry block of another grid, to which `TweenToNextGrid` then brings it.
    void EnterGrid(CellGrid& grid);
    Task<> TweenToNextGrid(CancellationToken ct);

    // Whether the pieces ahead lead to the grid's exit. They turn the way in which the train will go.
    bool TrackIsComplete() const;

    // At completion speed it finds a coin on every block.
    void SetBoosting(bool isBoosting);
    bool IsBoosting() const { return _boosting; }

    // Seats are counted from 1.
    void ShowPassanger(int seat);

private:
    Task<> Drive(CancellationToken ct);
    void GoToNextBlock();
    void Enter(Block& block);
    Vector3 EntryPoint() const;
    Quaternion RotationAt(float moveAmount) const;

    Ref<GameManager> _gm;
    Ref<CellGrid> _grid;
    bool _multiply = false; // every block that it enters adds a car
    bool _trainCar = false;
    Ref<ClipPlayer> _anim;
    std::vector<Passanger> _passangers; // the seats of a car
    Ref<ParticleEmitter> _boostEffect;

    Ref<Block> _currentBlock;
    float _moveAmount = 0; // how much of the current block lies behind it, 0 to 1
    Routine _drive;
    bool _boosting = false;
    bool _disabled = false;
};
}
