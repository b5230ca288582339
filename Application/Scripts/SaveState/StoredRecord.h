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
// A record in memory, together with its file. The old content of the file is never lost: if it could not be used, it is
// kept beside the new file.
class StoredRecord
{
public:
    // Changes the content of a file before the record is read from it. Returns false if none of the old content is
    // left.
    using Migration = bool (*)(Json& file);

    // Reads the record from its file. If there is none, or a damaged one, the record is a new one. Throws a `FileError`
    // if the file cannot be read.
    StoredRecord(Files& files, std::string fileName, const RecordKind& kind, Migration migrate = nullptr);

    const std::string& FileName() const { return _fileName; }
    const FieldType& Type() const { return _kind.Type; }
    void* Data() const { return _data.get(); }

    // Whether the record has changed since it was read or saved.
    bool IsModified() const { return _isModified; }
    void SetModified(bool isModified) { _isModified = isModified; }

    // Call this before the file is replaced. If its content could not be used, a copy is kept. Throws a `FileError` if
    // the disk refuses that: then the file must stay as it is.
    void KeepUnusedFile();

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
