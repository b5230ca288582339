#include "ZuzadAdide/Scripts/Train/Train.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"
#include "ZuzadAdide/Scripts/Train/TrainCars.h"

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
using namespace CellDirections;

namespace
{
// Slightly less than 1, because a sum of frame times has rounding errors.
constexpr float WholeBlock = 1 - 1e-5f;
}

COMPONENT(Train, Component, Optional(_grid), _multiply, _trainCar, _passangers, Optional(_anim), Optional(_boostEffect),
          Optional(_chuff))

void Train::OnStart()
{
    if (!_trainCar)
    {
        EnterGrid(*_grid);
        _currentBlock->Fix();
        Move();
    }
}

// When the locomotive has come to a gap, the cars were stopped too. Each vehicle then looks in every frame whether its
// track continues, until one of them can go on.
void Train::OnUpdate()
{
    if (_gm->IsStuck() && !_disabled)
    {
        GoToNextBlock();
    }
}

void Train::Join(GameManager& manager)
{
    _gm = manager;
}

void Train::Move()
{
    _drive.Stop();
    _drive = StartRoutine([this](CancellationToken ct) { return Drive(std::move(ct)); });
}

Task<> Train::Drive(CancellationToken ct)
{
    if (_gm->IsStuck() || _disabled)
    {
        co_return;
    }
    Node& node = GetNode();
    node.SetPosition(EntryPoint());
    // A curve, which is a quarter of a circle, is shorter than a straight block.
    const float length = _currentBlock->IsStraight() ? 1 : 0.8f;
    for (_moveAmount = 0; _moveAmount < WholeBlock;)
    {
        const float step = NextStep();
        node.SetRotation(RotationAt(_moveAmount));
        node.SetPosition(node.Position() + node.Forward() * (step * length));
        _moveAmount += step;
        co_await NextFrame();
    }
    _surplus = std::min(_moveAmount - 1, 1.0f);
    GoToNextBlock();
}

// Returns how far the vehicle drives in this frame, in blocks.
float Train::NextStep()
{
    return _gm->TrainSpeed() * DeltaTime() + std::exchange(_surplus, 0.0f);
}

void Train::GoToNextBlock()
{
    if (_currentBlock->LeadsOutOfGrid())
    {
        _trainCar ? _gm->MoveTrainCarToNextGrid(*this) : _gm->MoveTrainToNextGrid();
        return;
    }
    if (Block* next = _grid->NextBlock(*_currentBlock))
    {
        Enter(*next);
    }
    else
    {
        _gm->GameOver();
    }
}

void Train::Enter(Block& block)
{
    _gm->SetStuck(false);
    block.EnterFrom(GetOpposite(_currentBlock->ExitDirection()));
    if (_multiply)
    {
        _gm->Cars().CreateTrainCar();
    }
    if (!_trainCar)
    {
        _gm->Cars().SetTrainCar();
        _chuff->Play();
    }
    block.Fix();
    block.GetCell().MarkTraveled();
    _currentBlock = block;
    if (_boosting)
    {
        _gm->CreateCoin(block.GetNode().Position());
        block.PlayClip("Block Complete Collect");
    }
    Move();
}

bool Train::TrackIsComplete() const
{
    return _grid->IsTrackClosed(*_currentBlock);
}

void Train::SetBoosting(bool isBoosting)
{
    if (std::exchange(_boosting, isBoosting) != isBoosting)
    {
        isBoosting ? _boostEffect->Play() : _boostEffect->Stop();
    }
}

void Train::DisableTrain()
{
    ResetTrain();
    _disabled = true;
    // The vehicle will be destroyed together with its grid. If a car was so far behind that its grid is gone already,
    // it is destroyed now.
    _grid ? GetNode().SetParent(&_grid->GetNode()) : Destroy(GetNode());
}

void Train::Couple(const Train& ahead)
{
    _gm = ahead._gm;
    _grid = ahead._grid;
    _currentBlock = ahead._currentBlock;
    GetNode().SetWorldPose({EntryPoint(), RotationAt(0.5f)});
    _anim->Play("Train Appear");
}

void Train::EnterGrid(CellGrid& grid)
{
    ResetTrain();
    _grid = grid;
    _currentBlock = grid.StartCell()->GetBlock();
}

Task<> Train::TweenToNextGrid(CancellationToken ct)
{
    const Vector3 from = GetNode().Position();
    constexpr float haste = 2;
    for (_moveAmount = 0; _moveAmount < WholeBlock;)
    {
        _moveAmount += haste * NextStep();
        GetNode().SetPosition(Lerp(from, EntryPoint(), std::min(1.0f, _moveAmount)));
        co_await NextFrame();
    }
    _surplus = (_moveAmount - 1) / haste;
    Move();
}

void Train::ShowPassanger(int seat)
{
    _passangers.at(static_cast<std::size_t>(seat - 1)).model->SetActive(true);
}

void Train::EmptySeats()
{
    for (const Passanger& seat : _passangers)
    {
        ScaleTo(*seat.model, 0, 0.4).Eased(Ease::InBack);
    }
}

// The middle of the edge through which the train enters the current block.
Vector3 Train::EntryPoint() const
{
    return _currentBlock->GetCell().GetNode().Position() + ToVector3(_currentBlock->EntryDirection()) * 0.5f;
}

Quaternion Train::RotationAt(float moveAmount) const
{
    return Slerp(ToRotation(GetOpposite(_currentBlock->EntryDirection())), ToRotation(_currentBlock->ExitDirection()),
                 moveAmount);
}
}
