/*
 * Runs a block's life on screen: construction, upgrades, dragging and the model for its level.
 * Setup stores the engine that the timers, effects and panel rely on, so it has to come before
 * them. Build and CountUpgrade are coroutines that both count down in RunTimer through the shared
 * _remainingTime, and show it on the panel that AssingUI stores. _isBeingBuilt and _upgradeVisual
 * together decide whether the block is Ready. When an upgrade's time is up, the block reports to
 * the engine, and CompleteUpgrade puts its looks back in order.
 */
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerBuildingUI.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::ZiviVevuzer
{
FIELDS(RequiredBuilding, Block, Level, Amount)
FIELDS(LevelDetails, RequiredResources, RequiredBuildings, UpgradeTime, Optional(LevelModel))

COMPONENT(ZiviVevuzerBlock, Component, _blockName, _description, _blockType, _buildingCost, _levelDetails, CanBeBuildOn,
          CanHaveBlockBelow, _requiredTownHallLevelToUnlock, _buildTime, IconModel, Optional(House), _noPlacementTween,
          Optional(_model), _randomRotationRange, _randomScaleRange, Optional(_effectPoint))

std::span<const RequiredBuilding> ZiviVevuzerBlock::RequiredBuildingsToPurchase() const
{
    // A kind without levels requires nothing. The check must stay, because front() on an empty
    // vector is undefined.
    return _levelDetails.empty() ? std::span<const RequiredBuilding>{} : _levelDetails.front().RequiredBuildings;
}

BlockProduction* ZiviVevuzerBlock::Production() const
{
    return Is(BlockType::Generator) ? Get<BlockProduction>() : nullptr;
}

void ZiviVevuzerBlock::Setup(ZiviVevuzerEngine& engine, bool useBuildTime)
{
    _engine = engine;
    // Set before Build starts, so Ready() is already false when Setup returns. A build time of 0
    // skips construction altogether.
    _isBeingBuilt = useBuildTime && _buildTime.ToTotalSeconds() > 0;
    if (_isBeingBuilt)
    {
        Build().Forget();
    }
    if (BlockProduction* const production = Production())
    {
        production->Setup(engine);
    }
    if (House)
    {
        House->SetUp(engine.Blocks());
    }
}

Task<> ZiviVevuzerBlock::Build()
{
    Model().SetActive(false);
    Node& scaffolding = _engine->BuildStatePrefab().Instantiate(GetNode());
    co_await RunTimer(_buildTime.ToTotalSeconds());

    Model().SetActive(true);
    _engine->Spawn(_engine->UpgradeEffect(), GetEffectPoint());
    _engine->Play(_engine->Sounds().Finish);
    Sequence unveiling(*this);
    // The model grows from nothing while the scaffolding shrinks, in half the time, beside it.
    unveiling.Append(ScaleTo(Model(), 1, 0.2).From(0)).Join(ScaleTo(scaffolding, 0, 0.1));
    co_await unveiling;
    Destroy(scaffolding);
    // The block stays out of use for one more second after it is unveiled, since Ready() turns
    // true only with the next line.
    co_await Delay(1);
    _isBeingBuilt = false;
}

Task<> ZiviVevuzerBlock::RunTimer(int totalSeconds)
{
    // Set before the wait for the panel, so that a SkipTimer call during that wait is not
    // overwritten by the full time.
    _remainingTime = totalSeconds;
    co_await WaitForBuildingUI();
    _buildingUI->SetTimer(_remainingTime, totalSeconds);
    for (Beat second; _remainingTime > 0;)
    {
        co_await second.Next(1);
        _buildingUI->SetTimer(--_remainingTime, totalSeconds);
    }
}

void ZiviVevuzerBlock::StartUpgrade(int level, bool showUI)
{
    if (BlockProduction* const production = Production())
    {
        production->Suspend();
    }
    ShowUpgradeNotification(false);
    Model().SetLocalScale(0.8f);
    // A second call while the upgrade is still shown reuses the visual instead of stacking another
    // one on top.
    if (!_upgradeVisual)
    {
        _upgradeVisual = _engine->UpgradeStatePrefab().Instantiate(GetNode());
    }
    if (showUI)
    {
        CountUpgrade(level).Forget();
    }
}

Task<> ZiviVevuzerBlock::CountUpgrade(int level)
{
    // The entry at the current level holds the time to the next one: going from level 0 to 1 reads
    // entry 0. The index is not checked, so level must be below MaxLevel().
    co_await RunTimer(_levelDetails[level].UpgradeTime.ToTotalSeconds());
    _engine->CompleteUpgrade(*this);
}

void ZiviVevuzerBlock::CompleteUpgrade()
{
    Model().SetLocalScale(1);
    if (_upgradeVisual)
    {
        Destroy(*_upgradeVisual);
    }
    _remainingTime = 0;
    Punch(Vector3(0.2f), 0.4, 1);
    _engine->Spawn(_engine->UpgradeEffect(), GetEffectPoint());
    // The block keeps no level of its own; the engine's answer decides which model appears.
    SetLevelVisual(_engine->GetBuildingLevel(*this));
    _engine->Ground().CheckGroundSpaceUnlocking(/*upgraded=*/true);
    if (BlockProduction* const production = Production())
    {
        production->CheckResourceGenerationTask();
    }
}

void ZiviVevuzerBlock::AssingUI(ZiviVevuzerBuildingUI& buildingUI)
{
    _buildingUI = buildingUI;
    buildingUI.Setup(*this, *_engine, Production() ? Production()->GetProductionResourceIcon() : "");
}

ZiviVevuzerBuildingUI* ZiviVevuzerBlock::BuildingUI() const
{
    return _buildingUI.Get();
}

// Asks again every 0.1 seconds until AssingUI has stored a panel, because one request need not
// produce one. RunTimer depends on this before it touches _buildingUI.
Task<> ZiviVevuzerBlock::WaitForBuildingUI(CancellationToken ct)
{
    while (!_buildingUI)
    {
        _engine->CreateBuildingUI(*this);
        co_await Delay(0.1);
    }
}

void ZiviVevuzerBlock::ShowUpgradeNotification(bool show)
{
    // The optional starts out empty, which differs from both true and false, so the first call is
    // logged even if it hides the notification.
    if (std::exchange(_loggedNotification, show) != show)
    {
        LogInfo("Show upgrade notification: {}for {}", show ? "True" : "False", _blockName);
    }
    // Before Setup there is no engine to ask for a panel, so the call then only updates the log
    // state.
    if (_engine && !_buildingUI)
    {
        _engine->CreateBuildingUI(*this);
    }
    if (_buildingUI)
    {
        // A block that is being built or upgraded keeps the notification hidden, even if show is
        // true.
        _buildingUI->ShowUpgradeNotification(show && Ready());
    }
}

void ZiviVevuzerBlock::Move(Vector3 position, bool jump)
{
    // Undoes what Dragged did to the collider, so a block that is moved can be touched again.
    SetColliderEnabled(true);
    // Running tweens are finished first, so that an earlier move or punch doesn't compete with the
    // new one for the same node.
    CompleteTweens(GetNode());
    const auto land = [this] { Punch(Vector3(0.2f), 0.3, 1, 0.2f); };
    if (jump)
    {
        JumpTo(GetNode(), position, 1, 0.5).OnDone(land);
    }
    else if (_noPlacementTween)
    {
        GetNode().SetPosition(position);
    }
    else
    {
        MoveTo(GetNode(), position, 0.2).Eased(Ease::Linear).OnDone(land);
    }
}

void ZiviVevuzerBlock::Dragged()
{
    // Let the finger point at what is behind the block, where it may be dropped.
    SetColliderEnabled(false);
    if (House)
    {
        House->ClearSupports();
    }
}

void ZiviVevuzerBlock::Dropped()
{
    SetColliderEnabled(true);
    GetNode().SetLocalScale(1);
}

void ZiviVevuzerBlock::SetColliderEnabled(bool isEnabled) const
{
    if (auto* const collider = Get<Collider>())
    {
        collider->SetEnabled(isEnabled);
    }
}

// A block that has not been through Setup has no engine yet, so the one in the scenes is looked up
// instead.
void ZiviVevuzerBlock::AlignBlockToGrid()
{
    (_engine ? _engine.Get() : FindInScenes<ZiviVevuzerEngine>(Search::All))->Blocks().AlignBlockToGrid(*this);
}

void ZiviVevuzerBlock::SetRandomRotPos()
{
    if (_model)
    {
        _model->SetLocalRotation(FromEuler(0, GetRandom().Float(_randomRotationRange.x, _randomRotationRange.y), 0));
        _model->SetLocalScale(GetRandom().Float(_randomScaleRange.x, _randomScaleRange.y));
    }
}

// Walks up from level 0 and remembers the last model it met. With models at levels 0 and 2 only,
// level 1 gives the model of level 0. With three entries, level 5 is cut down to index 2.
Ref<Node> ZiviVevuzerBlock::LevelModelAt(int level) const
{
    Ref<Node> latest;
    for (int index = 0; index <= std::min(level, MaxLevel() - 1); ++index)
    {
        const Ref<Node>& model = _levelDetails[index].LevelModel;
        latest = model ? model : latest;
    }
    return latest;
}

void ZiviVevuzerBlock::SetLevelVisual(int level)
{
    const Ref<Node> shown = LevelModelAt(level);
    for (const LevelDetails& details : _levelDetails)
    {
        if (details.LevelModel)
        {
            // Compares nodes, not indices, so a model inherited from an earlier level stays
            // visible while the others are hidden.
            details.LevelModel->SetActive(details.LevelModel == shown);
        }
    }
    if (BlockProduction* const production = Production())
    {
        production->UpdateResourceStorageCap();
    }
}

void ZiviVevuzerBlock::Punch(Vector3 strength, double seconds, int vibration, float elasticity)
{
    PunchScale(GetNode(), strength, seconds, vibration, elasticity).From(1);
}

Node& ZiviVevuzerBlock::Model()
{
    if (!_model)
    {
        // The first child is remembered in _model, so a later SetRandomRotPos turns and scales it
        // too.
        _model = GetNode().Child(0);
    }
    return *_model;
}

Vector3 ZiviVevuzerBlock::GetEffectPoint() const
{
    return (_effectPoint ? *_effectPoint : GetNode()).Position();
}
}
