/*
 * Formats log entries for the standard error stream and passes them on to listeners of the running
 * engine. Exceptions are turned into text by rethrowing them and sorting them out in catch
 * clauses, so the pointers given to Describe and LogException must not be null. LogException drops
 * cancellations and hands everything else to WriteLog.
 */
#include "Engine/Core/Log.h"

#include "Engine/Engine.h"
#include "Engine/Tasks/Cancellation.h"

#include <cstdio>
#include <cxxabi.h>
#include <filesystem>
#include <memory>
#include <typeinfo>

namespace Corvalenta
{
std::string Detail::ReadableTypeName(const std::type_info& type)
{
    int status = 0;
    // The demangler allocates its result with malloc, so it has to be released with free.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return status == 0 ? name.get() : type.name();
}

void WriteLog(LogEntry entry)
{
    // Plain information is printed for developers only.
    if (entry.Severity != LogSeverity::Info || !Engine::IsRunning() || Engine::Current().Options().HasDeveloperTools)
    {
        static constexpr const char* Names[] = {"", "Warning: ", "Error: "};
        const std::string place = std::filesystem::path(entry.Place.file_name()).filename().string();
        // `fmt::print` would throw once the terminal has been closed.
        const std::string line = fmt::format("{}{} ({}:{})\n", Names[static_cast<int>(entry.Severity)], entry.Text,
                                             place, entry.Place.line());
        std::fputs(line.c_str(), stderr);
    }
    // Stands outside the condition above, so listeners also get the plain information that was not
    // printed.
    if (Engine::IsRunning())
    {
        Engine::Current().Logged.Raise(entry);
    }
}

std::string Describe(const std::exception_ptr& error)
{
    try
    {
        std::rethrow_exception(error);
    }
    catch (const std::exception& exception)
    {
        return exception.what();
    }
    catch (const Cancelled&)
    {
        return "cancelled";
    }
    catch (...)
    {
        // Reaches thrown values of any type, such as an int. The type can be null for an exception
        // that did not come from C++.
        const std::type_info* type = abi::__cxa_current_exception_type();
        return type ? Detail::ReadableTypeName(*type) : "an unknown error";
    }
}

void LogException(const std::exception_ptr& error, std::string_view origin, std::source_location place)
{
    try
    {
        std::rethrow_exception(error);
    }
    catch (const Cancelled&)
    {
    }
    catch (...)
    {
        WriteLog({LogSeverity::Error, fmt::format("{}: {}", origin, Describe(error)), place, LogCause::Exception});
    }
}
}
