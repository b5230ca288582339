#pragma once

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/StoredRecord.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <deque>

namespace Corvalenta
{
class IPlatform;
enum class Flush : uint8_t;
}

namespace Corvalenta::Application
{
class SaveStateController final : public Service, public ISaveStateController, public IDisposable
{
public:
    SaveStateController(Files& files, IPlatform& platform);

    using ISaveStateController::GetCurrentState;
    using ISaveStateController::GetCurrentStateAsOption;
    const ApplicationSaveState& GetCurrentState() override;
    const ApplicationSaveState* GetCurrentStateAsOption() const override;
    bool HasState(const GameId& gameId) const override;
    bool ModifyState(const SaveStateCommand& command, SerializationTime serializationTime) override;
    void Dispose() override;

    // From a save that the disk refuses to the next one that succeeds.
    const ReadOnlyProperty<bool>& CannotSave() const { return _cannotSave; }

private:
    const void* GetGameState(const GameId& gameId, const RecordKind& kind) override;
    const Event<SaveStateCommand>& Executed() override { return _executed; }

    const StoredRecord* Find(const std::string& fileName) const;
    bool Execute(const SaveStateCommand& command);
    Task<> SaveNextFrame();
    // The player is told, and the command is done: an error would only stop what follows it.
    bool TrySaveAll(Flush flush);
    void SaveAll(Flush flush);

    Files& _files;
    IPlatform& _platform;
    Event<SaveStateCommand> _executed;
    std::deque<StoredRecord> _records; // the application's first, then in the order of their first use
    std::deque<std::shared_ptr<void>> _unsavedRecords;
    bool _isSaveScheduled = false;
    Property<bool> _cannotSave;
};
}
