/*
 * Moves blocks between the player and stacks of small blocks, and converts the blocks of one
 * storage into those of another. In a storage, `OnUpdate` starts a task when the player is near,
 * which then moves one block after another until the player leaves. The backpack uses the same
 * class but skips that step: it is filled by `AddDefinedResource` and emptied by name. A
 * `Converter` sets up its two storages at the start, and then watches their counts to decide when
 * a conversion can go on.
 */
#include "Legacy/Scripts/SandBox/StorageArray.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Particles/ParticleLook.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Legacy/Scripts/Home/ParticleController.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/BlockEditor.h"
#include "Legacy/Scripts/SandBox/GameManager.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/Menus.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(StorageArray, ResourceStack, _pack, _resourceScale, _particleScale, Optional(_iconParent),
          Optional(_requirementText))
COMPONENT(Converter, Component, _inputBlock, _outputBlock, _conversionRate, _conversionTime, _inputStorage,
          _outputStorage, _progressBar)

namespace
{
// Limits a transfer to 1 / 0.06, or about 16 blocks per second.
constexpr double SecondsBetweenResources = 0.06;
constexpr float FlightsPerSecond = 2;
}

// Has to run before the first `AddResource`, which makes its blocks from the template that is set
// here. The icon parent and the text are optional fields, but a storage needs both.
void StorageArray::SetupResourceVisual(const Template<Block>& block, bool isInput, int rate)
{
    _input = isInput;
    _resourceID = block->Name();
    _requirementText->SetText(fmt::format("x{}", rate));
    Node& icon = block->Model().Instantiate(*_iconParent);
    icon.FindBelow("Model Rotator")->SetLocalScale(_resourceScale);
    _resourceTemplate = Template<Node>(icon);

    ParticleEmitter& particles = _particleController->Particles();
    ParticleLook look = particles.Look();
    look.StartColor = look.EndColor = block->GetColor();
    look.StartSize = _particleScale;
    particles.SetLook(look);
    _particleController->SetBlock(Template<Node>(block->GetNode()));
}

void StorageArray::OnUpdate()
{
    if (_pack)
    {
        return;
    }
    if (_input && Utils::DeveloperPressed(Key::C))
    {
        AddResource();
    }
    // An input starts even if it is full or the player has nothing to give, an output only if it
    // holds a block. `_busy` keeps a second task from starting here while one is running.
    if (!_busy && (_input || !_resources.empty()) && IsPlayerNear())
    {
        (_input ? DepositResources() : GiveResources()).Forget();
    }
}

// ---- Coming and going ----

void StorageArray::ShowResource()
{
    AddResource(/*addToCount=*/false);
}

void StorageArray::AddResource(bool addToCount, Vector3 startPos)
{
    if (Full())
    {
        return;
    }
    _resourceCount += addToCount ? 1 : 0;
    Node& resource = PushResource(_resourceTemplate);
    // The origin means that there is no starting point. `RemoveResourceByID` returns it too if it
    // finds no block, and the new block then grows in its place instead of flying in.
    if (startPos == Vector3(0))
    {
        ScaleTo(resource, 1, 0.5).From(0);
        RandomizePositionAndRotation(resource);
        return;
    }
    // Has to be read before the node is moved to the start, since it is the place that the block
    // was given in the stack. It stays fixed during the jump, unlike in `TweenPosition`.
    const Vector3 target = resource.Position();
    resource.SetPosition(startPos);
    JumpTo(resource, target, /*height=*/2.5f, 0.6)
        .OnDone(
            [this, &resource]
            { Motions::PunchLanding(resource).OnDone([this, &resource] { RandomizePositionAndRotation(resource); }); });
}

void StorageArray::AddDefinedResource(const Block& block, const Pose& start)
{
    if (Full())
    {
        return;
    }
    ++_resourceCount;
    Node& resource = PushResource(block.Model());
    resource.SetName(block.Name());
    resource.SetRotation(start.Rotation);
    // With a `_resourceScale` of 0.5 and a stack scale of 0.8, for example, the block ends at a
    // size of 0.4.
    const float scale = _resourceScale * block.StackScale();
    LocalRotateTo(resource, Vector3(0), 0.6);
    ScaleTo(resource, scale, 0.5);
    if (start.Position != Vector3(0))
    {
        TweenPosition(resource, start.Position, scale).Forget();
    }
}

Task<> StorageArray::TweenPosition(Ref<Node> mover, Vector3 startposition, float scale)
{
    // The block's place is looked up in every frame, because it changes when gaps in the stack are closed. A tween does
    // that, because tweens run after all updates. Between updates, the player could still turn and swing the block
    // around with his backpack.
    const auto fly = [=, this](float progress) { mover->SetPosition(Lerp(startposition, PlaceOf(*mover), progress)); };
    constexpr auto getStart = nullptr; // not needed, because of `From`
    // The progress runs from 0 to 1 in 1 / 2 = 0.5 seconds.
    co_await TweenValue<float>(*mover, getStart, fly, 1, 1 / FlightsPerSecond).From(0).Eased(Ease::Linear);
    // The block may have been destroyed during the flight, for example by `RemoveResourceByID`.
    if (mover)
    {
        // The turn that `AddDefinedResource` starts takes 0.6 seconds and so outlasts the flight
        // of 0.5. It would go on against the random rotation that is set below.
        KillTweens(*mover);
        mover->SetPosition(PlaceOf(*mover));
        RandomizePositionAndRotation(*mover);
        Motions::PunchLanding(*mover, scale);
    }
}

void StorageArray::RemoveResource(bool tween)
{
    if (_resources.empty())
    {
        return;
    }
    Node& resource = PopResource();
    if (_particleController)
    {
        // Marks where the block was, before it is destroyed. `GiveResources` lets the particle or
        // the block for the player start from there.
        _particleController->GetNode().SetPosition(resource.Position());
    }
    if (tween)
    {
        ScaleTo(resource, 0, 0.8).OnDone([&resource] { Destroy(resource); });
    }
    else
    {
        Destroy(resource);
    }
}

Vector3 StorageArray::RemoveResourceByID(const std::string& resourceID)
{
    Vector3 position(0);
    // Compares node names, which `AddDefinedResource` sets to the names of the blocks.
    const auto found = std::ranges::find(_resources, resourceID, [](const Ref<Node>& node) { return node->Name(); });
    if (found != _resources.end())
    {
        // Has to be read before the node is destroyed. `DepositResources` uses it as the start of
        // the flight into the storage.
        position = (*found)->Position();
        Destroy(**found);
        _resources.erase(found);
        --_resourceCount;
    }
    ReassingArrayPositions();
    return position;
}

// ---- The player ----

Task<> StorageArray::DepositResources()
{
    _busy = true;
    while (IsPlayerStillNear())
    {
        ItemInventoryMenu& bar = *ItemInventoryMenu::Instance();
        // A full storage or a missing block does not end the loop. It keeps looking, so the
        // transfer goes on as soon as a conversion makes room or the player gets another block.
        // Checking `Full` first matters, because the backpack would otherwise lose a block that
        // `AddResource` then refuses.
        if (InventoryButton* button = Full() ? nullptr : bar.GetBlockInvetoryButton(_resourceID))
        {
            StorageArray* pack = GameManager::Instance()->BackPack();
            AddResource(/*addToCount=*/true, pack ? pack->RemoveResourceByID(_resourceID) : Vector3(0));
            bar.DecreaseAmount(*button, false); // the block has left the backpack already
        }
        co_await Delay(SecondsBetweenResources);
    }
    _busy = false;
}

Task<> StorageArray::GiveResources(bool useParticles)
{
    _busy = true;
    while (!_resources.empty() && IsPlayerStillNear())
    {
        RemoveResource();
        if (useParticles)
        {
            _particleController->EmitParticle();
        }
        else
        {
            GameManager::Instance()->AddBlockToInventory(_resourceID, {_particleController->GetNode().Position()}, 1);
        }
        co_await Delay(SecondsBetweenResources);
    }
    _busy = false;
}

// ---- The converter ----

void Converter::OnStart()
{
    constexpr bool isInput = true;
    _inputStorage->SetupResourceVisual(_inputBlock, isInput, _conversionRate);
    _outputStorage->SetupResourceVisual(_outputBlock, !isInput, /*rate=*/1);
    _progressBar->SetLocalScale(0);
}

void Converter::OnUpdate()
{
    // `_time` is kept while blocks or room are lacking, so a conversion that was interrupted goes
    // on where it stopped.
    if (_inputStorage->ResourceCount() < _conversionRate || _outputStorage->Full())
    {
        return;
    }
    _time += DeltaTime();
    _progressBar->SetLocalScale({Clamp01(_time / _conversionTime), 1, 1});
    // Time goes on while the player drags something, but the conversion waits and the bar stays
    // full.
    if (_time >= _conversionTime && !GridManager::Instance()->Editor().IsDragging())
    {
        // Keeps the surplus. If dragging has let `_time` grow to 5 with a conversion time of 2,
        // then 3 remain, and the next update converts again if there are enough blocks and room.
        _time -= _conversionTime;
        _progressBar->SetLocalScale(0);
        for (int i = 0; i < _conversionRate; ++i)
        {
            _inputStorage->RemoveResource(/*tween=*/true);
        }
        _outputStorage->AddResource();
    }
}
}
