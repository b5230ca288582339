/*
 * Runs the town's economy. It keeps amounts and levels in memory, decides what can be bought or
 * upgraded, and passes changes on to the saved state, the blocks and the screen. `Setup` must come
 * first, since it fills the pointers and loads the data that the other methods read. Purchases
 * take two steps, a check and then a deduction. A level belongs to a kind of building and not to a
 * single copy, so an upgrade moves all copies together.
 */
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Toasts/IToastsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/SaveState/ZiviVevuzerSaveState.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownTouch.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerUIHandle.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::ZiviVevuzer
{
using namespace Application;

COMPONENT(ZiviVevuzerEngine, Component, _generalSettings, _blocks, _ground, _villagers, _touch, Optional(_sand),
          _coinEffectPrefab, _upgradeEffect, _buildStatePrefab, _upgradeStatePrefab, _audio, _sounds)

void ZiviVevuzerEngine::Setup(IUIController& ui, ISaveStateController& saveState, IToastsController& toasts,
                              IHapticsController& haptics)
{
    _ui = &ui;
    _saveState = &saveState;
    _toasts = &toasts;
    _haptics = &haptics;
    // At least 1, because `GetSkipCostForSeconds` divides by it. With 60, a wait of 59 seconds is
    // priced at 1 and one of 120 seconds at 3.
    _secondsPerSkipPrice =
        AtLeastOne(Settings().AmountOfSecondsSkippedPerPremiumCurrency, "AmountOfSecondsSkippedPerPremiumCurrency");
    if (_sand)
    {
        _sand->SetActive(true);
    }
    _blocks->Setup(*this);
    _ground->Setup(*this);
    _touch->Setup(*this);
    _villagers->Setup(*this);

    const ZiviVevuzerSaveState& record = GetZiviVevuzerSaveState(saveState);
    // Starting resources are added before any blocks are loaded, so the town hall may not be found
    // yet. `UpdateResourceUI` below brings its sign up to date.
    LoadResources(record);
    // Levels are read before the ground and the blocks are set up from the record, since what is
    // unlocked depends on them.
    _buildingLevels = record.GetBuildingLevels();
    _ground->CheckGroundSpaceUnlocking(/*upgraded=*/false);
    _blocks->Load(*record.Blocks);
    // Must follow the loading of the blocks, or there would be nothing to hide.
    _ground->HideBlocksOnLockedSpaces();
    _villagers->CreateAvailableVillagers().Forget();
    _blocks->CheckHouseBlocks();
    UpdateResourceUI();
    _blocks->SaveAllBlockData();
    RepeatUpdates().Forget();
}

void ZiviVevuzerEngine::LoadResources(const ZiviVevuzerSaveState& record)
{
    for (const Asset<ResourceType>& type : Settings().ResourceTypes)
    {
        if (const int amount = record.ResourceCountFor(*type); amount > 0)
        {
            // Added directly, because `AddResource` would write the saved amount to the saved
            // state a second time. Amounts of zero are left out, so an empty list means that the
            // player owns nothing.
            _resources.push_back({type, amount});
        }
    }
    // Not only new players get the starting resources, but also whoever comes back with nothing.
    if (_resources.empty())
    {
        std::ranges::for_each(Settings().StartingResources, [this](const auto& gift) { AddResource(gift); });
    }
}

// Sends the first updates to the screen again. During `Setup` the screen is still loading, and misses them.
Task<> ZiviVevuzerEngine::RepeatUpdates()
{
    co_await Delay(0.8);
    UpdateResourceUI();
    _villagers->UpdateVillagerUI();
}

// Use the pointer at once. It may no longer hold when a new resource is added to the list.
const ResourceAmount* ZiviVevuzerEngine::FindEntry(const ResourceType& type) const
{
    const auto entry = std::ranges::find_if(_resources, [&](const auto& owned) { return *owned.ResourceType == type; });
    return entry != _resources.end() ? &*entry : nullptr;
}

bool ZiviVevuzerEngine::ChangeEntry(const ResourceType& type, int change)
{
    for (ResourceAmount& owned : _resources)
    {
        if (*owned.ResourceType == type)
        {
            // Stops at the limit of `int` instead of wrapping round: 2147483600 plus 100 gives
            // 2147483647.
            owned.Amount = Utils::AddSaturated(owned.Amount, change);
            return true;
        }
    }
    return false;
}

int ZiviVevuzerEngine::GetResourceAmount(const ResourceType& type) const
{
    const ResourceAmount* const owned = FindEntry(type);
    return owned ? owned->Amount : 0;
}

bool ZiviVevuzerEngine::CanAfford(const ResourceAmount& cost) const
{
    const ResourceAmount* const owned = FindEntry(*cost.ResourceType);
    return owned && owned->Amount >= cost.Amount;
}

// Each cost is checked on its own, so a list should name a resource only once. An empty list can
// be afforded.
bool ZiviVevuzerEngine::CanAffordAll(const ResourceList& costs) const
{
    return std::ranges::all_of(costs, [this](const ResourceAmount& cost) { return CanAfford(cost); });
}

// Refreshes the town hall's sign but not the resource bar. For that, use `AddResources` or call
// `UpdateResourceUI` afterwards.
void ZiviVevuzerEngine::AddResource(const ResourceAmount& resource)
{
    if (!ChangeEntry(*resource.ResourceType, resource.Amount))
    {
        _resources.push_back(resource);
    }
    _saveState->ModifyState(AddResourceSaveStateCommand{*resource.ResourceType, resource.Amount});
    CheckTownHouseUpgradeStatus();
}

void ZiviVevuzerEngine::AddResources(const ResourceAmount& amount, Vector3 position)
{
    Spawn(_coinEffectPrefab, position);
    Play(_sounds.Collect);
    AddResource(amount);
    // Sent after `AddResource`, so that the list already holds the new total.
    _ui->SendQuery(Queries::FlyResourceToUI{amount, position, _resources});
}

void ZiviVevuzerEngine::EmptyStores()
{
    for (const Ref<ZiviVevuzerBlock>& block : _blocks->All())
    {
        if (BlockProduction* const production = block->Production())
        {
            production->EmptyStore();
        }
    }
}

// To pay several costs, leave `updateUI` off and call `UpdateResourceUI` once at the end, as
// `UpgradeBuilding` does. Until then the town hall's sign isn't refreshed either.
void ZiviVevuzerEngine::DeductResource(const ResourceAmount& cost, bool updateUI)
{
    ChangeEntry(*cost.ResourceType, -cost.Amount);
    _saveState->ModifyState(SubstractResourceSaveStateCommand{*cost.ResourceType, cost.Amount});
    if (updateUI)
    {
        UpdateResourceUI();
    }
}

void ZiviVevuzerEngine::UpdateResourceUI()
{
    _ui->SendQuery(Queries::UpdateResourceUI{_resources});
    CheckTownHouseUpgradeStatus();
}

int ZiviVevuzerEngine::GetAmountOfBuilding(const ZiviVevuzerBlock& kind) const
{
    return static_cast<int>(_blocks->CopiesOf(kind).size());
}

// The price of the next copy, which grows with each copy that the town has. With a base cost of
// 100 and a factor of 1.5, the first costs 100, the second 150 and the third 225.
ResourceList ZiviVevuzerEngine::GetBuildingCost(const ZiviVevuzerBlock& kind) const
{
    const float factor =
        std::pow(Settings().BuildingCostIncresePerAmount, static_cast<float>(GetAmountOfBuilding(kind)));
    ResourceList costs = kind.BuildingCost();
    for (ResourceAmount& cost : costs)
    {
        cost.Amount = RoundToInt(factor * static_cast<float>(cost.Amount));
    }
    return costs;
}

bool ZiviVevuzerEngine::CanAffordBuilding(const ZiviVevuzerBlock& kind) const
{
    return CanAffordAll(GetBuildingCost(kind));
}

// Call this before the new copy is added to the town. The price depends on the number of copies,
// so afterwards the next, different price would be taken.
void ZiviVevuzerEngine::DeductBuildingCost(const ZiviVevuzerBlock& kind)
{
    for (const ResourceAmount& cost : GetBuildingCost(kind))
    {
        DeductResource(cost);
    }
}

// At least one copy is required, even if `minAmount` is 0.
bool ZiviVevuzerEngine::HasBuilding(const ZiviVevuzerBlock& kind, int minLevel, int minAmount) const
{
    return GetAmountOfBuilding(kind) >= std::max(minAmount, 1) && GetBuildingLevel(kind) >= minLevel;
}

// A kind without an entry has level 0. A saved level above the maximum is cut down: 7 counts as 5
// if the maximum is 5.
int ZiviVevuzerEngine::GetBuildingLevel(const ZiviVevuzerBlock& kind) const
{
    const auto entry = _buildingLevels.find(kind.BlockName());
    return entry != _buildingLevels.end() ? std::min(entry->second, kind.MaxLevel()) : 0;
}

bool ZiviVevuzerEngine::BuildingAtMaxLevel(const ZiviVevuzerBlock& kind) const
{
    return GetBuildingLevel(kind) >= kind.MaxLevel();
}

bool ZiviVevuzerEngine::CanUpgradeBuilding(const ZiviVevuzerBlock& kind) const
{
    if (BuildingAtMaxLevel(kind))
    {
        return false;
    }
    // The list is indexed by the current level, so at level 2 entry 2 holds what the step to level
    // 3 requires. At the maximum there is no further step, hence the check above.
    const LevelDetails& step = kind.UpgradeCostsPerLevel()[GetBuildingLevel(kind)];
    return CanAffordAll(step.RequiredResources) &&
           std::ranges::all_of(step.RequiredBuildings, [this](const RequiredBuilding& needed)
                               { return HasBuilding(*needed.Block, needed.Level, needed.Amount); });
}

void ZiviVevuzerEngine::UpgradeBuilding(ZiviVevuzerBlock& block)
{
    if (CanUpgradeBuilding(block))
    {
        // Read before the level is raised, because both the costs and `StartUpgrade` go by the old
        // one.
        const int level = GetBuildingLevel(block);
        for (const ResourceAmount& cost : block.UpgradeCostsPerLevel()[level].RequiredResources)
        {
            DeductResource(cost);
        }
        // The new level counts from now on, not only when the building work is finished.
        _buildingLevels[block.BlockName()] = level + 1;
        _saveState->ModifyState(IncreaseBuildingLevelCommand{block.BlockName()});
        Play(_sounds.Build);
        for (ZiviVevuzerBlock* copy : _blocks->CopiesOf(block))
        {
            // The second argument tells the copy that was chosen for the upgrade from the others.
            copy->StartUpgrade(level, copy == &block);
        }
    }
    UpdateResourceUI();
}

// Leaves the levels alone, since `UpgradeBuilding` has already raised them.
void ZiviVevuzerEngine::CompleteUpgrade(const ZiviVevuzerBlock& kind)
{
    Play(_sounds.Finish);
    for (ZiviVevuzerBlock* copy : _blocks->CopiesOf(kind))
    {
        copy->CompleteUpgrade();
    }
    CheckTownHouseUpgradeStatus();
}

bool ZiviVevuzerEngine::BuildingIsUnlocked(const ZiviVevuzerBlock& kind) const
{
    return GetBuildingLevel(*Settings().TownHallBlock) >= kind.RequiredTownHallLevelToUnlock();
}

// Goes by level only: one copy of each required kind is enough, whatever amount is listed.
bool ZiviVevuzerEngine::BuildingCanBePurchased(const ZiviVevuzerBlock& kind) const
{
    return std::ranges::all_of(kind.RequiredBuildingsToPurchase(), [this](const RequiredBuilding& needed)
                               { return HasBuilding(*needed.Block, needed.Level, 1); });
}

bool ZiviVevuzerEngine::IsTownHallBlock(const ZiviVevuzerBlock& kind) const
{
    return kind.BlockName() == Settings().TownHallBlock->BlockName();
}

std::vector<BlockTemplate> ZiviVevuzerEngine::BlocksUnlockedByNextTownHallUpgrade() const
{
    const int nextLevel = GetBuildingLevel(*Settings().TownHallBlock) + 1;
    // A copy of the list, so that erasing from it leaves the settings as they are. Only an exact
    // match stays: at level 2 these are the kinds that need level 3, without those unlocked
    // earlier.
    std::vector<BlockTemplate> kinds = BuildableBlockPrefabs();
    std::erase_if(kinds, [&](const BlockTemplate& kind) { return kind->RequiredTownHallLevelToUnlock() != nextLevel; });
    return kinds;
}

const ZiviVevuzerBlock* ZiviVevuzerEngine::FindKindThatNeedsThePlot(const ZiviVevuzerBlock& kind) const
{
    const ZiviVevuzerBlock& hall = *Settings().TownHallBlock;
    // Houses and fields take no room away: other buildings can be dragged onto a roof, and a field is gone after its
    // last crop.
    if (kind.House || kind.Is(BlockType::HarvestableContainer) || BuildingAtMaxLevel(hall))
    {
        return nullptr;
    }
    // While the ground's building is upgraded, its new level counts already: that land is about to open.
    const int level = GetBuildingLevel(*Settings().GroundSpaceUnlockBuilding);
    // Counts the open spaces that have no block on them. The loop below then sets aside what the
    // town hall's next level still needs.
    auto plots =
        std::ranges::count_if(_ground->Spaces(), [&](const auto& space)
                              { return space->UnlockLevel() <= level && !_blocks->GetBlock(space->Coordinates); });
    const ZiviVevuzerBlock* lacking = nullptr;
    for (const RequiredBuilding& needed : hall.UpgradeCostsPerLevel()[GetBuildingLevel(hall)].RequiredBuildings)
    {
        const int missing = needed.Amount - GetAmountOfBuilding(*needed.Block);
        if (missing <= 0)
        {
            continue;
        }
        if (needed.Block->BlockName() == kind.BlockName())
        {
            return nullptr; // otherwise two missing kinds would keep the last plot from each other
        }
        lacking = &*needed.Block;
        plots -= lacking->House ? 1 : missing; // houses can stand on each other
    }
    // A plot must be left over for the new copy. With 3 free plots, 2 missing copies of one kind
    // and 3 missing houses, 3 - 2 - 1 leaves 0, so the last missing kind is returned. With 4 free
    // plots one is left, and the result is null. It is also null if no plot is free but nothing is
    // missing.
    return plots > 0 ? nullptr : lacking;
}

void ZiviVevuzerEngine::CheckTownHouseUpgradeStatus()
{
    // Looked up again on each call until the town has a hall, and then remembered.
    if (!_townHall)
    {
        _townHall = _blocks->FirstCopyOf(*Settings().TownHallBlock);
    }
    if (_townHall)
    {
        _townHall->ShowUpgradeNotification(CanUpgradeBuilding(*_townHall));
    }
}

std::vector<ZiviVevuzerBlock*> ZiviVevuzerEngine::GetGeneratorBuildingsWithVillagers() const
{
    return _blocks->Where([](const ZiviVevuzerBlock& block)
                          { return block.Production() && block.Production()->VillagersNeeded() > 0; });
}

// Takes the first copy that is ready, in the order in which `CopiesOf` lists them.
ZiviVevuzerBlock* ZiviVevuzerEngine::FindReadyCopy(const ZiviVevuzerBlock& kind) const
{
    const std::vector<ZiviVevuzerBlock*> copies = _blocks->CopiesOf(kind);
    const auto ready = std::ranges::find_if(copies, &ZiviVevuzerBlock::Ready);
    return ready != copies.end() ? *ready : nullptr;
}

void ZiviVevuzerEngine::SetBlockToBuild(const BlockTemplate& block)
{
    _touch->SetBlockToBuild(block);
    // An empty template means that nothing is to be built, so the free spaces are then not marked.
    _ground->MarkEmptySpaces(static_cast<bool>(block));
}

void ZiviVevuzerEngine::SetEditMode(bool isEnabled)
{
    _touch->SetEditMode(isEnabled);
}

void ZiviVevuzerEngine::CenterOnBuilding(const ZiviVevuzerBlock& block, float offSet, float zoom)
{
    _touch->CenterOnBuilding(block, offSet, zoom);
}

void ZiviVevuzerEngine::CreateBuildingUI(ZiviVevuzerBlock& block) const
{
    _ui->SendQuery(Queries::CreateBuildingUI{block});
}

// The effect is placed below the engine's node, so it can't outlast the scene.
void ZiviVevuzerEngine::Spawn(const Template<Node>& effect, Vector3 position) const
{
    effect.Instantiate(GetNode(), {position});
}

void ZiviVevuzerEngine::Play(const Asset<AudioClip>& sound, float volume) const
{
    _audio->PlayOnce(sound, volume);
}

void ZiviVevuzerEngine::LightFeedback() const
{
    _haptics->LightFeedback();
}

void ZiviVevuzerEngine::Refuse(std::string reason) const
{
    Play(_sounds.Denied);
    // Not awaited, so the caller goes on at once. The token ends the toast if the engine is
    // destroyed within the two seconds.
    _toasts->ShowToast(std::move(reason), TimeSpan::FromSeconds(2), DestructionToken()).Forget();
}
}
