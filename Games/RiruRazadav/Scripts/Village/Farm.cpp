/*
 * Runs a farm from its first worker to its removal. `StartHarvesting` fills the list of workers
 * and starts the one `Harvest` routine, which grows the crop, perhaps several times, and then lets
 * everybody go. Farm and workers refer to each other, so `ReleaseWorkers` clears both sides: it
 * takes each worker off the list and calls his `LeaveFarm`.
 */
#include "Games/RiruRazadav/Scripts/Village/Farm.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Scripts/Village/RiruRazadavCharacter.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"

#include <utility>

namespace Corvalenta::RiruRazadav
{
COMPONENT(Farm, Component, _model, _cropModel, _anim, _coin)

void Farm::Setup(Block& block, Village& village)
{
    _myBlock = block;
    _village = village;
}

bool Farm::CanJoinHarvest() const
{
    // With a limit of 3, a third worker may join but a fourth may not. `StartHarvesting` does not
    // check this itself, so ask here first.
    return std::ssize(_workingCharacters) < _village->Settings().MaxVillagersPerFarm;
}

void Farm::StartHarvesting(RiruRazadavCharacter& character)
{
    _workingCharacters.emplace_back(character);
    // Only the first worker starts the routine. Those who join later just speed up `GrowCrop`,
    // which reads the size of the list every frame.
    if (!std::exchange(_harvesting, true))
    {
        Harvest().Forget();
    }
}

Task<> Farm::Harvest()
{
    co_await GrowCrop();
    while (_village->Settings().ContinueFarmingSameSpot)
    {
        co_await Replant();
        co_await GrowCrop();
    }
    ReleaseWorkers();
    // The block gives up its farm before the event is raised, so that listeners already find the
    // land free.
    _myBlock->MyFarm = nullptr;
    _village->FarmAmountChanged.Raise();
    // The last clip is still playing, and pays the coins.
    co_await Delay(3);
    Destroy(GetNode());
}

Task<> Farm::GrowCrop()
{
    _anim->Play("Farm Appear");
    for (float progress = 0; progress < 1;)
    {
        _cropModel->SetLocalScale({1, progress, 1});
        // The speed is a share of the crop per second: at 0.25 it takes about four seconds.
        progress += _village->Settings().HarvestSpeed(static_cast<int>(_workingCharacters.size())) * DeltaTime();
        co_await NextFrame();
    }
    ScaleTo(*_cropModel, 0, 0.3);
    _anim->Play("Farm Complete");
}

Task<> Farm::Replant()
{
    // `front()` needs at least one worker. `RemoveCharacter` keeps to this by removing the farm
    // along with its last one.
    _workingCharacters.front()->StopHarvestAnimation();
    ReleaseWorkers(1);
    co_await Delay(2);
    _workingCharacters.front()->StartHarvestAnimation();
    _workingCharacters.front()->StayOnSpot(GetModelPosition());
}

void Farm::ReleaseWorkers(std::size_t staying)
{
    // Remove each worker from the list before telling him, because he may ask for work again at once.
    while (_workingCharacters.size() > staying)
    {
        // With four workers and `staying` at 1, index 1 is taken three times and worker 0 remains.
        const Ref<RiruRazadavCharacter> worker = _workingCharacters[staying];
        _workingCharacters.erase(_workingCharacters.begin() + static_cast<std::ptrdiff_t>(staying));
        if (worker)
        {
            worker->LeaveFarm();
        }
    }
}

void Farm::RemoveCharacter(const RiruRazadavCharacter& character)
{
    std::erase_if(_workingCharacters, [&character](const auto& worker) { return worker.Get() == &character; });
    if (_workingCharacters.empty())
    {
        RemoveFarm();
    }
}

void Farm::RemoveFarm()
{
    ReleaseWorkers();
    // This also empties the `Ref` in `Block::MyFarm`.
    Destroy(GetNode());
}

void Farm::OnClipEvent(const ClipEvent& event)
{
    if (event.Name == "AddCoin")
    {
        AddCoin();
    }
}

void Farm::AddCoin()
{
    _village->GetEngine().AddCoinFromFarm(_coin->Position());
}
}
