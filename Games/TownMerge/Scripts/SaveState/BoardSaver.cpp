/*
 * Turns the live board into a record and back. Loading limits the numbers it reads, hands
 * progress, tutorial step, quests and coins to their owners, lays the saved blocks over the
 * authored ones, and then removes authored blocks that should be gone. These passes share one copy
 * of the block list, taken before the first saved block is added, so restored blocks are never
 * mistaken for authored ones. Saving runs through Collect, either at once or after one of two
 * timers. With _enableSaving off, nothing is read or written.
 */
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Records.h"
#include "Engine/Tasks/Waits.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Rules/Crates.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr double DelayedSaveSeconds = 1;
constexpr double SaveSoonSeconds = 4;
// Saved coordinates are limited to this many cells from the middle. Nobody builds that far out, but a damaged file
// could make the numbers overflow, or ask for endless stilts.
constexpr int FarthestCell = 500;

// Crates use two fields differently: Level holds the level of their content, and StackCount the
// number of items already given. A crate with level 2 content that has given one item is stored as
// 2 and 1. CreateBlock hands both numbers to Restore, which has to read them in the same way.
BlockData RecordOf(const TownMergeBlock& block)
{
    return {.Coordinates = block.Coordinates,
            .ID = block.ID,
            .Level = block.IsCrate() ? block.ContainerContentLevel : block.Level,
            .StackCount = block.IsCrate() ? block.ItemsGiven() : block.StackCount,
            .Sunken = block.Sunken,
            .Character = static_cast<bool>(block.Character)};
}

TownMergeSaveData WithinBounds(TownMergeSaveData data)
{
    // Negative counts become 0. This matters most for the player's level, which Progress uses as
    // an index.
    for (int* const count : {&data.Playerlevel, &data.XpCount, &data.TutorialStep, &data.CoinCount})
    {
        *count = std::max(*count, 0);
    }
    for (BlockData& block : data.Blocks)
    {
        // Each axis is limited on its own: 9000 becomes 500, and -9000 becomes -500.
        block.Coordinates = glm::clamp(block.Coordinates, -FarthestCell, FarthestCell);
        block.Level = std::max(block.Level, 0);
        block.StackCount = std::max(block.StackCount, 0);
    }
    return data;
}
}

COMPONENT(BoardSaver, Component, _enableSaving)

void BoardSaver::LoadSaveData()
{
    const std::optional<TownMergeSaveData> data = _enableSaving ? ReadSaveData() : std::nullopt;
    if (!data)
    {
        return;
    }
    GetEngine().GetProgress().Restore(data->Playerlevel, data->XpCount, data->DiscoveredItems);
    GetEngine().TutorialStep = data->TutorialStep;
    GetEngine().GetQuests().CompletedCharacterBlocks = data->CompletedCharacterBlocks;
    // This adds to the counter instead of setting it, so the total is right only if the counter
    // stands at 0 when loading starts.
    GetUI().Coins().ChangeCoinCount(data->CoinCount);

    // Saved blocks replace only authored blocks, not each other, because several of them may share a cell.
    const BlockList authored = GetBoard().Blocks();
    for (const BlockData& saved : data->Blocks)
    {
        LoadBlock(saved, authored);
    }
    // Both passes come after the loop. RemoveLeftovers asks which land is raised, and the loop has
    // just restored that from the saved tiles.
    RemoveCompletedCharacters(authored);
    RemoveLeftovers(authored);
}

std::optional<TownMergeSaveData> BoardSaver::ReadSaveData() const
{
    // No saved game is treated like an empty text, and a JSON null has the same result: the
    // authored board stays.
    const std::string text = Services().UserInput.LoadGame().value_or("");
    try
    {
        const Json json = text.empty() ? Json{} : Json::Parse(text);
        return json.IsNull() ? std::nullopt : std::optional{WithinBounds(FromJson<TownMergeSaveData>(json))};
    }
    catch (const JsonError& error)
    {
        // Errors from parsing and from converting both end here. The text is handed over first,
        // because the game goes on with the authored board and its next save writes a new text.
        Services().UserInput.SetUnreadableBoardAside(text, error.what());
        return std::nullopt;
    }
}

void BoardSaver::LoadBlock(const BlockData& saved, const BlockList& authored)
{
    if (TownMergeBlock* const there = FirstOf(authored, InCell(saved.Coordinates)))
    {
        // Ground is neither created nor moved by loading. Only its sunken state is taken from the
        // record.
        if (there->Ground)
        {
            there->Sunken = saved.Sunken;
            return;
        }
        // The character must stay, even though a saved block claims its cell: its own record may
        // come later in the list, and is matched against the authored blocks to move it.
        if (there->Character)
        {
            LogInfo("Character block found in save data coordinates: {}", there->GetNode().Name());
        }
        else
        {
            GetBoard().RemoveBlock(*there);
        }
    }
    // Characters are not built from templates. The authored one with the same ID moves to the
    // saved cell, and a record without a match is dropped.
    if (!saved.Character)
    {
        CreateBlock(saved);
    }
    else if (TownMergeBlock* const own = FirstOf(authored, [&](const auto& block) { return block.ID == saved.ID; }))
    {
        GetBoard().Place(*own, saved.Coordinates);
    }
}

void BoardSaver::CreateBlock(const BlockData& saved)
{
    // Items are searched first and crates second, so an ID found in both gives the item.
    const BlockTemplate* found = GetBoard().FindItemTemplate(saved.ID);
    found = found ? found : GetEngine().GetCrates().FindCrateTemplate(saved.ID);
    // An unknown ID costs only this one block; the rest of the board still loads.
    if (!found)
    {
        LogWarning("Block prefab not found for ID: {}", saved.ID);
        return;
    }
    TownMergeBlock& block = GetBoard().AddBlock(*found, GetBoard().PositionOf(saved.Coordinates), saved.Coordinates);
    block.Restore(saved.Level, saved.StackCount);
    block.Sunken = saved.Sunken;
}

void BoardSaver::RemoveCompletedCharacters(const BlockList& authored)
{
    for (const Ref<TownMergeBlock>& block : authored)
    {
        // Entries of the copied list can be empty by now, because LoadBlock removes authored
        // blocks whose cells are claimed.
        if (block && block->Character && GetEngine().GetQuests().IsCompleted(*block->Character))
        {
            LogInfo("Character quest complete, removing: {}", block->ID);
            GetBoard().RemoveBlock(*block);
        }
    }
}

// Removes the authored items that stand on raised land. Whatever the player still has of them was restored from the
// saved data; the others were merged. Items on sunken land are still to be found.
void BoardSaver::RemoveLeftovers(const BlockList& authored)
{
    for (const Ref<TownMergeBlock>& block : authored)
    {
        if (block && !block->Ground && !block->Character && GetBoard().IsOnRaisedLand(*block))
        {
            GetBoard().RemoveBlock(*block);
        }
    }
}

void BoardSaver::SaveData()
{
    if (_enableSaving)
    {
        Services().UserInput.SaveGame(ToJson(Collect(), PlainJson).ToText());
    }
}

void BoardSaver::DelayedSave()
{
    // Each call starts the wait afresh: calls at 0, 0.5 and 0.9 seconds lead to one save at 1.9.
    // Calls that keep coming would put it off again and again, which SaveSoon avoids.
    _delayedSave.Stop();
    _delayedSave = StartRoutine([this](CancellationToken ct) { return SaveAfter(DelayedSaveSeconds, ct); });
}

void BoardSaver::SaveSoon()
{
    // A running timer is left alone: calls at 0, 1 and 3 seconds lead to one save at 4. It covers
    // all three, because the data is collected only when the time is up.
    if (!_saveSoon.IsRunning())
    {
        _saveSoon = StartRoutine([this](CancellationToken ct) { return SaveAfter(SaveSoonSeconds, ct); });
    }
}

Task<> BoardSaver::SaveAfter(double seconds, CancellationToken ct)
{
    // Unscaled time keeps the save on schedule even if the game's own time is slowed or stopped.
    co_await Delay(seconds, TimeBase::Unscaled);
    SaveData();
}

TownMergeSaveData BoardSaver::Collect() const
{
    const Progress& progress = GetEngine().GetProgress();
    // A loaded game has no flights left to finish, so what is in flight is added to the totals: 40
    // points and 5 on their way are saved as 45.
    TownMergeSaveData data{.Blocks = {},
                           .CompletedCharacterBlocks = GetEngine().GetQuests().CompletedCharacterBlocks,
                           .DiscoveredItems = progress.DiscoveredItems(),
                           .Playerlevel = progress.PlayerLevel(),
                           .XpCount = Utils::AddSaturated(progress.XpCount(), GetUI().TokensInFlight()),
                           .TutorialStep = GetEngine().TutorialStep,
                           .CoinCount =
                               Utils::AddSaturated(GetEngine().GetCoinCount(), GetUI().Coins().CoinsInFlight())};
    // Blocks on their way into a merge are saved too: their units don't count for the target before they land.
    for (const BlockList* list : {&GetBoard().Blocks(), &GetBoard().FlyingBlocks()})
    {
        for (const Ref<TownMergeBlock>& block : *list)
        {
            // Ad bubbles are left out, so they don't come back after loading.
            if (block && !block->IsAdBubble)
            {
                data.Blocks.push_back(RecordOf(*block));
            }
        }
    }
    return data;
}
}
