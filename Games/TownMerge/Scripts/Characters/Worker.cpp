/*
 * Plays for the player with three routines while paid time is left. The working loop does one job
 * in each pass: it jumps to an item that can merge, or else to a crate, or else creates a new
 * crate. The countdown uses up the paid time, and a watch restarts the loop when a pass takes too
 * long. The time left is kept outside the loop, so a restart loses none of it.
 */
#include "Games/TownMerge/Scripts/Characters/Worker.h"

#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Rules/Crates.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float SecondsPerToken = 60;
constexpr int TimeOutSeconds = 5;

void Flex(Animator& actor)
{
    // The next item of a crate comes while the worker is still in the air. He hops on from there.
    KillTweens(actor.GetNode());
    Swell(actor.GetNode(), {0.2f, 0.1f, 0.15f});
}
}

COMPONENT(Worker, Component, _workerCharacter, _automatedBotVisuals, _table)

void Worker::ShowMerge(Animator& actor)
{
    Flex(actor);
    actor.SetTrigger("Merge");
}

void Worker::ShowDeposit(Animator& actor)
{
    Flex(actor);
    LocalJumpTo(actor.GetNode(), Vector3(0), 0.7f, 0.2);
}

TownMergeBlock& Worker::HomeBlock() const
{
    return *_workerCharacter->MyBlock;
}

void Worker::FlyIn()
{
    Node& home = HomeBlock().GetNode();
    const Vector3 place = GetBoard().PositionOf(HomeBlock().Coordinates);
    home.SetActive(true);
    // Twice the position lies in the same direction from the board's origin: a home at (3, 0, 4)
    // starts from (6, 0, 8). It has its full size after half of the flight's time.
    MoveTo(home, place, 2).From(2.0f * place); // from farther out at sea
    ScaleTo(home, 1, 1).From(0);
}

void Worker::CreateHelperVisuals()
{
    _helperCharacter = _automatedBotVisuals.Instantiate(*_workerCharacter->ModelParent);
    UpdateHelperVisuals(DestructionToken()).Forget();
}

Task<> Worker::UpdateHelperVisuals(CancellationToken ct)
{
    // This task must end with the scene, which owns the model, and not with the caller.
    co_await Services().Appearance.AddVisualsAndUpdateAppearance(
        *_helperCharacter->Get<Application::PlayerCharacterVisuals>(), ct);
    PrepareModel();
}

void Worker::PrepareModel()
{
    // Only an active animator can be prepared: on being shown for the first time, an animator takes its own table.
    // While the tutorial hides the worker there is none.
    Animator* const animator = _helperCharacter ? _helperCharacter->GetBelow<Animator>(Search::Active) : nullptr;
    if (animator && _workerAnimator != animator)
    {
        _workerAnimator = animator;
        animator->SetTable(*_table);
        _workerCharacter->AssingAnimator(*animator);
    }
    if (animator)
    {
        // A gesture that was cut short may have left the model swollen, and the next one would
        // build on that.
        animator->GetNode().SetLocalScale(1);
    }
}

void Worker::AddWorkerTime()
{
    if (_helperCharacter)
    {
        PrepareModel();
        PunchScale(*_helperCharacter, Vector3(0.1f), 0.2).From(1.0f);
    }
    // Time adds up: a token bought with 12 seconds left gives 72. Add it before starting the loop,
    // which ends when it finds no time.
    _workerTimer += SecondsPerToken;
    GetUI().UpdateWorkerTimer(_workerTimer);
    if (!_workerRoutine.IsRunning())
    {
        _workerRoutine = StartLoop();
    }
    // If the time ran out while the loop was finishing its last job, the loop still runs but the countdown has ended.
    StartCountdown();
}

Routine Worker::StartLoop()
{
    return StartRoutine([this](CancellationToken ct) { return WorkerCharacterRoutine(ct); });
}

void Worker::StartCountdown()
{
    if (!_countdown.IsRunning())
    {
        _countdown = StartRoutine([this](CancellationToken ct) { return DecreaseWorkerTimer(ct); });
    }
}

Task<> Worker::WorkerCharacterRoutine(CancellationToken ct)
{
    StartCountdown();
    // Two watches would count down the same allowance together and run out too early.
    _timeoutRoutine.Stop();
    _timeoutRoutine = StartRoutine([this](CancellationToken watch) { return TimeOutRoutine(watch); });
    while (_workerTimer > 0)
    {
        // Each pass renews the allowance. The watch ticks independently of the passes, so one that
        // hangs is cut off about 4 to 5 seconds after this line.
        _timeOutTime = TimeOutSeconds;
        PrepareModel();
        co_await DoNextJob(ct);
        // A job can return without waiting, as when it only creates a crate. This pause then keeps
        // the loop from spinning within one frame.
        co_await Delay(0.5);
    }
    // A restart with no time left comes straight here, so the worker gets home even if his last
    // job hung.
    KillTweens(_workerCharacter->GetNode());
    LocalJumpTo(_workerCharacter->GetNode(), Vector3(0), 1, 0.5);
    _timeoutRoutine.Stop();
}

Task<> Worker::DoNextJob(CancellationToken ct)
{
    const auto isCrate = [](const TownMergeBlock& block) { return block.IsShown() && block.IsCrate(); };
    if (const Ref<TownMergeBlock> item = GetEngine().GetMerger().GetMergeableBlock())
    {
        co_await JumpToWork(GetBoard().PositionOf(item->Coordinates) - Axis::Up * 0.3f, ct);
        // During the jump the item may have gone, or the meta layer may have become busy.
        if (item && !IsMetaBusy())
        {
            co_await GetEngine().GetMerger().MergeIntoBlock(item, /*mergeSingle=*/false, _workerAnimator, ct);
            co_await Delay(0.2);
        }
        // Merging may have removed the item too. If it is still there, its bar shrinks even when
        // nothing was merged.
        if (item)
        {
            item->ExpandInfoBar(false);
        }
    }
    else if (const Ref<TownMergeBlock> crate = GetBoard().Find(isCrate))
    {
        co_await JumpToWork(GetBoard().PositionOf(crate->Coordinates), ct);
        if (crate && !IsMetaBusy())
        {
            co_await GetEngine().GetCrates().DepositContainerContent(crate, _workerAnimator, ct);
        }
    }
    else if (!IsMetaBusy())
    {
        GetEngine().GetCrates().CreateContainer(/*premiumContainer=*/false);
    }
}

Task<> Worker::JumpToWork(Vector3 position, CancellationToken ct)
{
    _workerCharacter->AnimationJump();
    // Jumps move the character's node, and gestures the model's, so stopping the one leaves the
    // other alone.
    KillTweens(_workerCharacter->GetNode());
    JumpTo(_workerCharacter->GetNode(), position, 1, 0.5);
    co_await Delay(0.7);
}

Task<> Worker::DecreaseWorkerTimer(CancellationToken ct)
{
    for (Beat second; _workerTimer > 0;)
    {
        co_await second.Next(1);
        // A busy second passes without being charged. Time is added by the minute and taken by the
        // second, so it ends at exactly 0.
        if (!IsMetaBusy())
        {
            _workerTimer -= 1;
            GetUI().UpdateWorkerTimer(_workerTimer);
        }
    }
    LogInfo("Worker timer ended");
}

Task<> Worker::TimeOutRoutine(CancellationToken ct)
{
    for (_timeOutTime = TimeOutSeconds; _timeOutTime > 0; --_timeOutTime)
    {
        co_await Delay(1);
    }
    if (_workerRoutine.IsRunning())
    {
        LogInfo("Worker routine timed out");
        _workerRoutine.Stop();
        // The new loop stops this watch and starts its own, so no further work may follow here.
        _workerRoutine = StartLoop();
    }
}

bool Worker::IsMetaBusy() const
{
    return Services().Meta.IsBusy().Get();
}
}
