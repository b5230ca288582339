/*
 * Checks that `pthread_mutex_destroy`, as found by name at run time, waits for a thread that still
 * holds the mutex. The latch makes sure that the holder has locked it before the test destroys it.
 */
#include "Engine/Window/DriverFenceRace.h"
#include "Engine/Window/Window.h"

#include <atomic>
#include <chrono>
#include <latch>
#include <thread>

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <pthread.h>

namespace Corvalenta
{
namespace
{
TEST(DriverFenceRace, AMutexIsDestroyedOnlyAfterItsHolderHasLetGo)
{
    const Window window({.IsHidden = true});
    if (!MendDriverFenceRace())
    {
        GTEST_SKIP() << "Another driver draws here.";
    }
    // Looked up by its name, as the loader does it for the driver.
    const auto destroy = reinterpret_cast<int (*)(pthread_mutex_t*)>(dlsym(RTLD_DEFAULT, "pthread_mutex_destroy"));
    pthread_mutex_t mutex = PTHREAD_MUTEX_INITIALIZER;
    std::latch hasLocked(1);
    std::atomic<bool> isLettingGo = false;
    const std::jthread holder(
        [&]
        {
            pthread_mutex_lock(&mutex);
            hasLocked.count_down();
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            // Set before the unlock and after the pause: a `destroy` that did not wait would
            // return within the 50 milliseconds and find it false.
            isLettingGo = true;
            pthread_mutex_unlock(&mutex);
        });

    hasLocked.wait();

    EXPECT_EQ(destroy(&mutex), 0);
    EXPECT_TRUE(isLettingGo);
}
}
}
