/*
 * Lets waiting passengers board as the locomotive passes. Each frame compares their distances to
 * it, and whoever is near enough is marked and starts a run of their own, so several can run at
 * once. The train's cars count a passenger at the end of the run, not at its start.
 */
#include "ZuzadAdide/Scripts/Train/PassangerStop.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"
#include "ZuzadAdide/Scripts/Train/Train.h"
#include "ZuzadAdide/Scripts/Train/TrainCars.h"

namespace Corvalenta::ZuzadAdide
{
FIELDS(Passanger, model, boarded)
COMPONENT(PassangerStop, Component, _passangers, _randomPassangerCount)

void PassangerStop::OnStart()
{
    // The player must not move the piece of track beside the passengers.
    if (Block* track = Get<Block>()->GetCell().GetBlock())
    {
        // The stop is a block itself, but the cell's own block is the track, and that is the one
        // to hold.
        track->Fix();
    }
    if (_randomPassangerCount && GetRandom().Chance(0.5f))
    {
        // Hiding the model would not be enough: without the mark, `OnUpdate` would still let this
        // passenger board and be counted. The list must not be empty here.
        _passangers.front().boarded = true;
        _passangers.front().model->SetActive(false);
    }
}

void PassangerStop::OnUpdate()
{
    constexpr float sight = 0.8f; // blocks
    const GameManager* manager = Get<Block>()->GetCell().GetGrid().Manager();
    if (!manager)
    {
        return;
    }
    for (Passanger& passanger : _passangers)
    {
        const float distance = glm::distance(passanger.model->Position(), manager->GetTrain().GetNode().Position());
        if (!passanger.boarded && distance < sight)
        {
            // Marked before the run starts, because the passenger stays within sight during it and
            // would otherwise start again in the next frame.
            passanger.boarded = true;
            Board(passanger.model, manager->GetTrain(), manager->Cars()).Forget();
        }
    }
}

Task<> PassangerStop::Board(Ref<Node> passanger, Ref<Train> train, Ref<TrainCars> cars)
{
    constexpr float runsPerSecond = 2;
    if (auto* clips = passanger->Get<ClipPlayer>())
    {
        clips->Play("Passanger Board");
    }
    const Vector3 start = passanger->Position();
    // The run takes half a second at 2 runs per second. The locomotive's position is read anew in
    // each frame, so the passenger meets it although it drives on.
    for (float share = 0; share < 1; share += runsPerSecond * DeltaTime())
    {
        passanger->SetPosition(Lerp(start, train->GetNode().Position(), share));
        co_await NextFrame();
    }
    passanger->SetActive(false);
    cars->AddPassanger();
}
}
