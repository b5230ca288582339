/*
 * Loads a record during construction and remembers whether the saved content was of use. The text
 * comes from `ReadTogether`, so an unfinished save takes precedence over the file itself. It is
 * parsed, migrated if there is a migration, and only then read into the object that `RecordKind`
 * made.
 */
#include "Application/Scripts/SaveState/StoredRecord.h"

#include "Application/Scripts/SaveState/WriteTogether.h"
#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Json/Records.h"

namespace Corvalenta::Application
{
StoredRecord::StoredRecord(Files& files, std::string fileName, const RecordKind& kind, Migration migrate)
    : _files(files), _fileName(std::move(fileName)), _kind(kind), _data(kind.Make())
{
    if (!_files.HasFolder())
    {
        return;
    }
    try
    {
        if (const auto text = ReadTogether(_files, _fileName))
        {
            Read(*text, migrate);
        }
    }
    catch (const FileError&)
    {
        throw; // a file that cannot be read now may be whole, and readable at the next try
    }
    catch (const std::exception& error)
    {
        LogError("A new record takes the place of the saved one: {}", error.what());
        // Reading may have filled some fields before it failed, so the object is made anew.
        _data = _kind.Make();
        _isFileUnused = true;
    }
}

void StoredRecord::Read(const std::string& text, Migration migrate)
{
    Json json = Json::Parse(text, _fileName);
    if (!json.IsObject())
    {
        throw JsonError{_fileName + ": expected an object, found " + json.KindName()};
    }
    _isFileUnused = migrate && !migrate(json);
    FromJson(_kind.Type, _data.get(), json, _fileName);
}

void StoredRecord::KeepUnusedFile()
{
    if (_isFileUnused)
    {
        _files.KeepCopy(_fileName);
        // Reset only after the copy has been made: if that throws, the next call tries again.
        _isFileUnused = false;
    }
}
}
