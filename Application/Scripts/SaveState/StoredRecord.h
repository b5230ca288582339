#pragma once

#include "Application/Scripts/SaveState/ISaveStateProvider.h"

#include <string>

namespace Corvalenta
{
class Files;
class Json;
}

namespace Corvalenta::Application
{
// A record in memory, and its file. What stood in the file is never lost: where it could not be used, it is kept beside
// the new one.
class StoredRecord
{
public:
    // Changes what a file says before it is read. False if nothing of it is left.
    using Migration = bool (*)(Json& file);

    // Reads the file; without one, or without a usable one, the record is new.
    StoredRecord(Files& files, std::string fileName, const RecordKind& kind, Migration migrate = nullptr);

    const std::string& FileName() const { return _fileName; }
    const FieldType& Type() const { return _kind.Type; }
    void* Data() const { return _data.get(); }

    // Since the record was read or saved.
    bool IsModified() const { return _isModified; }
    void SetModified(bool isModified) { _isModified = isModified; }

    // Gives a file that could not be used a second name. False, with a logged error, if the disk refuses.
    bool CanReplaceFile();

private:
    void Read(const std::string& text, Migration migrate);

    Files& _files;
    std::string _fileName;
    RecordKind _kind;
    std::shared_ptr<void> _data;
    bool _isModified = false;
    bool _isFileUnused = false;
};
}
