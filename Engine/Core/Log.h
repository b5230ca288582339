#pragma once

#include <cstdint>
#include <exception>
#include <fmt/format.h>
#include <source_location>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

namespace Corvalenta
{
enum class LogSeverity : std::uint8_t
{
    Info,
    Warning,
    Error,
};

// What led to a log entry.
enum class LogCause : std::uint8_t
{
    Message,
    Exception, // an exception that nobody handled
    Assertion, // the code is wrong, and yet the game can go on
};

struct LogEntry
{
    LogSeverity Severity;
    std::string Text;
    std::source_location Place;
    LogCause Cause = LogCause::Message;
};

// Writes a line to the standard error stream, and raises `Engine::Logged` if an engine runs. An engine without
// developer tools leaves plain information out of the stream.
void WriteLog(LogEntry entry);

// What an exception says: its message, or its type where it is no `std::exception`.
std::string Describe(const std::exception_ptr& error);

// Logs an exception that nobody has handled. `Cancelled` is no error and is not logged.
void LogException(const std::exception_ptr& error, std::string_view origin,
                  std::source_location place = std::source_location::current());

namespace Detail
{
std::string ReadableTypeName(const std::type_info& type);

// Takes the text of a call such as `LogInfo`, and with it the file and line of that call.
template <class... Args>
struct LogFormat
{
    template <class Text>
    consteval LogFormat(const Text& text, std::source_location place = std::source_location::current())
        : Format(text), Place(place)
    {
    }

    fmt::format_string<Args...> Format;
    std::source_location Place;
};
}

template <class... Args>
void LogInfo(Detail::LogFormat<std::type_identity_t<Args>...> text, Args&&... args)
{
    WriteLog({LogSeverity::Info, fmt::format(text.Format, std::forward<Args>(args)...), text.Place});
}

template <class... Args>
void LogWarning(Detail::LogFormat<std::type_identity_t<Args>...> text, Args&&... args)
{
    WriteLog({LogSeverity::Warning, fmt::format(text.Format, std::forward<Args>(args)...), text.Place});
}

template <class... Args>
void LogError(Detail::LogFormat<std::type_identity_t<Args>...> text, Args&&... args)
{
    WriteLog({LogSeverity::Error, fmt::format(text.Format, std::forward<Args>(args)...), text.Place});
}
}
