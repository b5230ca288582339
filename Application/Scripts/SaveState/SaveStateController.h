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

    // True from a failed save until the next one that succeeds.
    const ReadOnlyProperty<bool>& CannotSave() const { return _cannotSave; }

private:
    const void* GetGameState(const GameId& gameId, const RecordKind& kind) override;
    const Event<SaveStateCommand>& Executed() override { return _executed; }

    const StoredRecord* Find(const std::string& fileName) const;
    bool Execute(const SaveStateCommand& command);
    Task<> SaveNextFrame();
    // Returns false instead of throwing if the disk refuses. The command has been carried out and the player is told
    // about the problem, so an error would only stop the code that follows.
    bool TrySaveAll(Flush flush);
    void SaveAll(Flush flush);
    void SaveChanges(Flush flush);

    Files& _files;
    IPlatform& _platform;
    Event<SaveStateCommand> _executed;
    std::deque<StoredRecord> _records; // the application's record, then those of games in order of first use
    std::deque<std::shared_ptr<void>> _unsavedRecords; // of games without a name
    bool _isSaveScheduled = false;
    Property<bool> _cannotSave;
};
}
