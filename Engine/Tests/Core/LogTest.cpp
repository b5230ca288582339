#include "Engine/Core/Log.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

namespace Corvalenta
{
TEST(Log, LetsTheProgramGoOnWithoutATerminal)
{
    const int terminal = dup(STDERR_FILENO);
    const int full = open("/dev/full", O_WRONLY); // refuses every write, like a terminal that has been closed
    dup2(full, STDERR_FILENO);
    EXPECT_NO_THROW(LogWarning("nobody reads this"));
    dup2(terminal, STDERR_FILENO);
    close(full);
    close(terminal);
}
}
