/*
 * Keeps the loaded records in memory, runs commands on them and writes the changed ones to their
 * files. A command looks up its record by type, changes it, runs its follow-ups and then notifies
 * the subscribers. Saving is separate: it collects all records marked as modified and writes them
 * as one group, either at once or in a task that waits for the next frame and repeats until it
 * succeeds. A record stays marked until its contents are written, so a failed save loses nothing
 * that is still in memory.
 */
#include "Application/Scripts/SaveState/SaveStateController.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateMigrations.h"
#include "Application/Scripts/SaveState/WriteTogether.h"
#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/LastSave.h"
#include "Engine/Json/Records.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <cassert>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
const std::string ApplicationFileName = "save_state.json";
constexpr double SecondsBetweenTries = 5; // while the disk refuses

std::string FileNameOf(const GameId& gameId)
{
    return gameId.ToString() + ".json";
}
}

SaveStateController::SaveStateController(Files& files, IPlatform& platform) : _files(files), _platform(platform)
{
    if (!_files.HasFolder())
    {
        return;
    }
    try
    {
        WriteTogether(_files, {}, Flush::ToDisk); // finishes what the last run has begun to write
    }
    catch (const FileError& error)
    {
        // Only logged, so that the application can start all the same.
        LogError("What was saved last is not in its files yet: {}", error.what());
    }
}

const ApplicationSaveState& SaveStateController::GetCurrentState()
{
    if (const auto* const state = GetCurrentStateAsOption())
    {
        return *state;
    }
    auto& record =
        _records.emplace_front(_files, ApplicationFileName, RecordKind::Of<ApplicationSaveState>(), &MigrateSaveState);
    auto& state = *static_cast<ApplicationSaveState*>(record.Data());
    state.LastSavedVersion = _platform.VersionText();
    assert(IsSupportedVersion(state.LastSavedVersion)); // otherwise the next start would discard the file
    return state;
}

const ApplicationSaveState* SaveStateController::GetCurrentStateAsOption() const
{
    const StoredRecord* const record = Find(ApplicationFileName);
    return record ? static_cast<const ApplicationSaveState*>(record->Data()) : nullptr;
}

const void* SaveStateController::GetGameState(const GameId& gameId, const RecordKind& kind)
{
    if (gameId.ToString().empty())
    {
        LogError("A game without a name cannot be saved.");
        // Kept apart from the other records, so neither commands nor saves find it. It is still
        // owned here, which keeps the returned pointer valid. Each such call makes a new record.
        return _unsavedRecords.emplace_back(kind.Make()).get();
    }
    const StoredRecord* record = Find(FileNameOf(gameId));
    if (!record)
    {
        // Commands find their record by its type, so two games must not share one.
        assert(std::ranges::find(_records, &kind.Type, [](const auto& other) { return &other.Type(); }) ==
               _records.end());
        record = &_records.emplace_back(_files, FileNameOf(gameId), kind);
    }
    // Types are compared by address. A game whose record was loaded as another type yields null
    // instead of a wrong cast.
    return &record->Type() == &kind.Type ? record->Data() : nullptr;
}

bool SaveStateController::HasState(const GameId& gameId) const
{
    try
    {
        // A record in memory is enough, even if it was never written. The disk is asked only if
        // there is none.
        return Find(FileNameOf(gameId)) || (_files.HasFolder() && ReadTogether(_files, FileNameOf(gameId)));
    }
    catch (const FileError& error)
    {
        LogError("{}", error.what());
        return true; // otherwise the game would begin anew
    }
}

const StoredRecord* SaveStateController::Find(const std::string& fileName) const
{
    const auto record = std::ranges::find(_records, fileName, &StoredRecord::FileName);
    return record != _records.end() ? &*record : nullptr;
}

bool SaveStateController::ModifyState(const SaveStateCommand& command, SerializationTime serializationTime)
{
    // The result tells only whether the command was done. A save that fails below does not change
    // it, and a refused command still leads to a save.
    const bool isDone = Execute(command);
    switch (serializationTime)
    {
    case SerializationTime::Instant:
        if (!TrySaveAll(Flush::ToDisk))
        {
            // The disk refused, so the task takes over and keeps trying.
            SaveNextFrame().Forget();
        }
        break;
    case SerializationTime::Never:
        break;
    default:
        LogWarning("Unknown save state serialization time: {}", static_cast<int>(serializationTime));
        [[fallthrough]];
    case SerializationTime::NextFrame:
        SaveNextFrame().Forget();
    }
    return isDone;
}

bool SaveStateController::Execute(const SaveStateCommand& command)
{
    const auto found =
        std::ranges::find_if(_records, [&](const StoredRecord& record) { return command.Changes(record.Type()); });
    if (found == _records.end())
    {
        return false;
    }
    StoredRecord& record = *found;
    const bool isDone = command.Execute(record.Data());
    // Set after a refusal too, since merely finding a part of the record may have created it.
    record.SetModified(true);
    if (isDone)
    {
        // Follow-ups run before the command itself is announced. If A is followed by B, the order
        // is: A changes, B changes, subscribers hear of B, then of A. Those of A thus see the
        // final record.
        for (const SaveStateCommand& next : command.FollowUpCommands())
        {
            Execute(next);
        }
    }
    _executed.Raise(command);
    return isDone;
}

Task<> SaveStateController::SaveNextFrame()
{
    // The first call in a frame starts the wait, and later ones return at once. Their changes are
    // saved with it, because the records are collected only when the wait is over.
    if (std::exchange(_isSaveScheduled, true))
    {
        co_return;
    }
    const Utils::Scope end{[this] { _isSaveScheduled = false; }};
    co_await NextFrame();
    // The task still counts as scheduled between tries. A change made 2 seconds after a failure
    // starts no second task, but goes with the next try about 3 seconds later.
    while (!TrySaveAll(Flush::ToSystem))
    {
        co_await Delay(SecondsBetweenTries, TimeBase::Unscaled);
    }
}

bool SaveStateController::TrySaveAll(Flush flush)
{
    // Must be read before the save, which updates it. A series of failures is thus logged once,
    // and again only after a save has succeeded in between.
    const bool isNews = !_cannotSave;
    try
    {
        SaveAll(flush);
        return true;
    }
    catch (const FileError& error)
    {
        if (isNews)
        {
            LogError("Progress is not saved: {}", error.what());
        }
        return false;
    }
}

void SaveStateController::SaveAll(Flush flush)
{
    if (!_files.HasFolder())
    {
        // Without a folder this counts as success, so nobody tries again. The records stay marked
        // as modified.
        return;
    }
    try
    {
        SaveChanges(flush);
        _cannotSave.Set(false);
    }
    catch (const FileError&)
    {
        _cannotSave.Set(true);
        throw;
    }
}

void SaveStateController::SaveChanges(Flush flush)
{
    Json::Object contents;
    std::vector<StoredRecord*> changed;
    std::exception_ptr irreplaceable;
    for (StoredRecord& record : _records | std::views::filter(&StoredRecord::IsModified))
    {
        try
        {
            // Comes before the record joins the group: if it throws, this record is left out and
            // stays marked.
            record.KeepUnusedFile();
            contents.push_back({record.FileName(), ToJson(record.Type(), record.Data())});
            changed.push_back(&record);
        }
        catch (const FileError&)
        {
            // The other records are saved all the same.
            irreplaceable = std::current_exception();
        }
    }
    WriteTogether(_files, std::move(contents), flush);
    // Only after the write. If that throws, all marks remain and the next try collects the same
    // records again.
    for (StoredRecord* record : changed)
    {
        record->SetModified(false);
    }
    // Reported last, so that the caller tries again. If one of three records failed above, the
    // other two are written and unmarked by now, and only the third is left.
    if (irreplaceable)
    {
        std::rethrow_exception(irreplaceable);
    }
}

void SaveStateController::Dispose()
{
    try
    {
        SaveAll(Flush::ToDisk);
    }
    catch (const FileError&)
    {
        // No later try follows here, so the failure is noted for others to read instead of being
        // thrown.
        Engine::Current().Get<LastSave>().HasFailed = true;
    }
}
}
