/*
 * Connects the functions for saved records to the writer and the reader, and adds the place to
 * reading errors.
 */
#include "Engine/Json/Records.h"

#include "Engine/Json/JsonReader.h"
#include "Engine/Json/JsonWriter.h"

#include <fmt/format.h>

namespace Corvalenta
{
Json ToJson(const FieldType& type, const void* value, const JsonFormat& format)
{
    return JsonWriter::Write(type, value, format);
}

void FromJson(const FieldType& type, void* value, const Json& json, std::string_view file)
{
    // Declared outside the `try` because its path is still needed in the handler, for messages
    // such as "a.json: Blocks[0].Name: ...".
    JsonReader reader;
    try
    {
        reader.Read(type, value, json);
    }
    catch (const JsonError& error)
    {
        const std::string place = reader.Place();
        throw JsonError{
            fmt::format("{}{}{}{}{}", file, file.empty() ? "" : ": ", place, place.empty() ? "" : ": ", error.what())};
    }
}
}
