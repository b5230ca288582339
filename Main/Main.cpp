#include "Main/CommandLine.h"
#include "Main/GameTitles.h"
#include "Main/Program.h"

#include <csignal>
#include <cstdio>
#include <exception>
#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>
#include <vector>

using namespace Corvalenta;

namespace
{
void PrintHelp()
{
    fmt::print("usage: ./play [NAME] [OPTION]...\n\n"
               "Starts the game where the player left off, or the game or scene NAME.\n"
               "Without a display the scripted player plays, and leaves pictures.\n\n{}\nNames:\n",
               Main::DescribeOptions());
    for (const auto& [name, title] : Main::FindGameTitles())
    {
        fmt::print("  {:<26} {}\n", name, title.empty() ? "(runs without the shell)" : title);
    }
}

// If the program is started with closed streams, as by `2>&-`, the next files get their numbers. Then the log would be
// written into a save, or to the display.
void KeepStandardStreams()
{
    int file = 0;
    while (file >= 0 && file <= STDERR_FILENO)
    {
        file = open("/dev/null", O_RDWR);
    }
    close(file);
}
}

int main(int argc, char** argv)
{
    KeepStandardStreams();
    // The game ends as if its window was closed, so that everything is saved.
    std::signal(SIGINT, [](int) { Main::RequestEnd(); });
    std::signal(SIGTERM, [](int) { Main::RequestEnd(); });
    // Closing the terminal ends the game too, unless it was started with `nohup`.
    if (std::signal(SIGHUP, [](int) { Main::RequestEnd(); }) == SIG_IGN)
    {
        std::signal(SIGHUP, SIG_IGN);
    }
    // The game goes on when whoever reads what it prints has ended, such as `| head`. But then `fmt::print` throws, and
    // must not report errors. A browser that the game opens would inherit `SIG_IGN`.
    std::signal(SIGPIPE, [](int) {});
    try
    {
        const Main::CommandLine line = Main::ParseCommandLine(std::vector<const char*>(argv + 1, argv + argc));
        if (line.WantsHelp)
        {
            PrintHelp();
            return 0;
        }
        return Main::RunProgram(line);
    }
    catch (const Main::CommandLineError& error)
    {
        std::fputs(fmt::format("{}\n", error.what()).c_str(), stderr);
        return 2;
    }
    catch (const std::exception& error)
    {
        std::fputs(fmt::format("The game could not be started. {}\n", error.what()).c_str(), stderr);
        return 1;
    }
}
