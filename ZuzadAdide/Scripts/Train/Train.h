#pragma once

#include "Engine/Scene/Component.h"
#include "ZuzadAdide/Scripts/Train/Passanger.h"

#include <vector>

namespace Corvalenta
{
class AudioSource;
class ClipPlayer;
class ParticleEmitter;
}

namespace Corvalenta::ZuzadAdide
{
class Block;
class CellGrid;
class GameManager;

// The locomotive or a car. Each drives by itself from block to block, as long as the track continues.
class Train final : public Component
{
public:
    // Starts after the grid on which it stands.
    static constexpr int UpdateOrder = 2;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void Join(GameManager& manager);
    CellGrid& GetGrid() const { return *_grid; }
    Block& CurrentBlock() const { return *_currentBlock; }

    // Drives through the current block and then on along the track.
    void Move();
    void ResetTrain() { _drive.Stop(); }
    // Stops the vehicle for good. It disappears together with its grid.
    void DisableTrain();

    // Places this new car on the block of the vehicle ahead.
    void Couple(const Train& ahead);
    // Makes the entry of `grid` the current block, without moving the node: `TweenToNextGrid` does that.
    void EnterGrid(CellGrid& grid);
    Task<> TweenToNextGrid(CancellationToken ct);

    // Whether the track ahead leads to the grid's exit. See `CellGrid::IsTrackClosed`.
    bool TrackIsComplete() const;

    // While boosting, the train finds a coin on every block.
    void SetBoosting(bool isBoosting);
    bool IsBoosting() const { return _boosting; }

    // Seats are counted from 1.
    void ShowPassanger(int seat);
    void EmptySeats();

private:
    Task<> Drive(CancellationToken ct);
    float NextStep();
    void GoToNextBlock();
    void Enter(Block& block);
    Vector3 EntryPoint() const;
    Quaternion RotationAt(float moveAmount) const;

    Ref<GameManager> _gm;
    Ref<CellGrid> _grid;
    bool _multiply = false; // true: every block that the train enters adds a car; no asset does so
    bool _trainCar = false; // false for the locomotive
    Ref<ClipPlayer> _anim;
    std::vector<Passanger> _passangers; // the seats of a car
    Ref<ParticleEmitter> _boostEffect;
    Ref<AudioSource> _chuff; // heard on every block; only the locomotive has one

    Ref<Block> _currentBlock;
    float _moveAmount = 0; // share of the current block that the vehicle has passed, 0 to 1
    // How far the last frame has led beyond the end of the block. Without it, cars would catch up with the locomotive
    // or fall behind when frames are long.
    float _surplus = 0;
    Routine _drive;
    bool _boosting = false;
    bool _disabled = false;
};
}
