#pragma once

#include "Games/TownMerge/Scripts/SaveState/TownMergeSaveState.h"
#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <optional>

namespace Corvalenta::TownMerge
{
// Saves the whole board as one JSON text, and restores it over the blocks that the scene was authored with.
class BoardSaver final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must run while the board holds only the scene's authored blocks. They stay as they are if there is no saved text,
    // or none that can be read.
    void LoadSaveData();

    // Saves now. Coins and experience that are still flying to their counters are included.
    void SaveData();
    // Saves a second after the last of several calls.
    void DelayedSave();
    // Saves a few seconds after the first of several calls, for numbers that change all the time.
    void SaveSoon();

private:
    using BlockList = std::vector<Ref<TownMergeBlock>>;

    std::optional<TownMergeSaveData> ReadSaveData() const;
    void LoadBlock(const BlockData& saved, const BlockList& authored);
    void CreateBlock(const BlockData& saved);
    void RemoveCompletedCharacters(const BlockList& authored);
    void RemoveLeftovers(const BlockList& authored);
    TownMergeSaveData Collect() const;
    Task<> SaveAfter(double seconds, CancellationToken ct);

    bool _enableSaving = false; // false in the intro, whose town is neither loaded nor saved
    Routine _delayedSave;
    Routine _saveSoon;
};
}
