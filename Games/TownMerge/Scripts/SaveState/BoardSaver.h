#pragma once

#include "Games/TownMerge/Scripts/SaveState/TownMergeSaveState.h"
#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <optional>

namespace Corvalenta::TownMerge
{
// Writes the board as one text, and puts it back in place of the authored one.
class BoardSaver final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    // While the board holds only the authored blocks. They stay if there is no text, or none that can be read.
    void LoadSaveData();

    // With the coins and tokens that are still in the air.
    void SaveData();
    // A second after the last of several calls.
    void DelayedSave();
    // Some seconds after the first of several calls: for what changes all the time.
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

    bool _enableSaving = false;
    Routine _delayedSave;
    Routine _saveSoon;
};
}
