/*
 * Writes each message to the engine's log and, if there is a folder, to a file.
 */
#include "Application/Scripts/OutsideServices/ServiceLog.h"

#include "Engine/Engine.h"

namespace Corvalenta::Application
{
namespace
{
constexpr std::size_t LargestSize = 1'000'000; // bytes; a larger log begins anew at the next start
}

void ServiceLog::Write(std::string_view service, std::string_view text)
{
    LogInfo("{}: {}", service, text);
    if (_files.HasFolder())
    {
        Append(fmt::format("{} {}: {}\n", _clock.UtcNow().ToString(), service, text));
    }
}

void ServiceLog::Append(std::string_view line)
{
    try
    {
        // Only the first call checks the size: 1,000,000 bytes are kept, 1,000,001 are removed. A
        // missing file counts as empty.
        if (!std::exchange(_isBegun, true) && _files.Read(FileName).value_or("").size() > LargestSize)
        {
            _files.Remove(FileName);
        }
        _files.Append(FileName, line);
    }
    catch (const FileError& error)
    {
        // A failed write must not disturb the caller.
        LogWarning("{}", error.what());
    }
}
}
