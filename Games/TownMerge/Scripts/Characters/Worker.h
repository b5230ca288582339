#pragma once

#include "Engine/Animation/AnimatorTable.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::TownMerge
{
class TownMergeCharacter;

// The player's avatar, who plays for the player during time that was paid for with boost tokens. While the meta layer
// is busy he only hops about, and the paid time stands still.
class Worker final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    void CreateHelperVisuals();
    TownMergeBlock& HomeBlock() const;
    void FlyIn();

    void AddWorkerTime();
    // Starts the working loop, without asking whether one is running already.
    Routine StartLoop();

    // The worker's gestures: for each item that he merges, and for each that he takes out of a crate.
    static void ShowMerge(Animator& actor);
    static void ShowDeposit(Animator& actor);

private:
    Task<> UpdateHelperVisuals(CancellationToken ct);
    // Finds the animator of the avatar's current model, which changes with the player's looks.
    void PrepareModel();
    void StartCountdown();
    Task<> WorkerCharacterRoutine(CancellationToken ct);
    Task<> DoNextJob(CancellationToken ct);
    Task<> JumpToWork(Vector3 position, CancellationToken ct);
    Task<> DecreaseWorkerTimer(CancellationToken ct);
    // Restarts the working loop if one pass of it takes longer than a few seconds.
    Task<> TimeOutRoutine(CancellationToken ct);
    bool IsMetaBusy() const;

    Ref<TownMergeCharacter> _workerCharacter;
    Template<Node> _automatedBotVisuals; // the figure that is dressed as the player's avatar
    Asset<AnimatorTable> _table;         // has the states for "Jump" and "Merge"

    Ref<Node> _helperCharacter;
    Ref<Animator> _workerAnimator;
    float _workerTimer = 0; // seconds
    int _timeOutTime = 0;   // seconds that the loop's running pass may still take
    Routine _workerRoutine;
    Routine _countdown;
    Routine _timeoutRoutine;
};
}
