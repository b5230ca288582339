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

// The player's avatar, who plays for him while there is time that was paid for. While the meta layer is busy he only
// hops about, and his time stands still.
class Worker final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    void CreateHelperVisuals();
    TownMergeBlock& HomeBlock() const;
    void FlyIn();

    void AddWorkerTime();
    // Whether one is running or not.
    Routine StartLoop();

    // What he does with each item that he moves.
    static void ShowMerge(Animator& actor);
    static void ShowDeposit(Animator& actor);

private:
    Task<> UpdateHelperVisuals(CancellationToken ct);
    // Finds the animator of the avatar that he wears now.
    void PrepareModel();
    void StartCountdown();
    Task<> WorkerCharacterRoutine(CancellationToken ct);
    Task<> DoNextJob(CancellationToken ct);
    Task<> JumpToWork(Vector3 position, CancellationToken ct);
    Task<> DecreaseWorkerTimer(CancellationToken ct);
    // Starts the loop anew when one pass of it takes too long.
    Task<> TimeOutRoutine(CancellationToken ct);
    bool IsMetaBusy() const;

    Ref<TownMergeCharacter> _workerCharacter;
    Template<Node> _automatedBotVisuals;
    Asset<AnimatorTable> _table; // knows "Jump" and "Merge"

    Ref<Node> _helperCharacter;
    Ref<Animator> _workerAnimator;
    float _workerTimer = 0; // seconds
    int _timeOutTime = 0;
    Routine _workerRoutine;
    Routine _countdown;
    Routine _timeoutRoutine;
};
}
