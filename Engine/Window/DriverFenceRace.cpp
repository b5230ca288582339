#include "Engine/Window/DriverFenceRace.h"

// The race is one in the software driver of Mesa 22.3, which Debian 12 has.
//
// Each of the driver's threads counts up a fence under the fence's mutex when it has drawn its share. Our thread reads
// that count without the mutex, and frees the fence. If the last of the driver's threads has counted by then, but not
// yet unlocked the mutex, it unlocks freed memory: four zero bytes in the heap's own lists, and a crash in some later
// allocation. The fences are made inside the driver, so no call of OpenGL can keep them alive. But before the driver
// frees a fence, it destroys the mutex, and for that it calls the function below in place of the C library's.

#include <atomic>
#include <chrono>
#include <string_view>
#include <thread>

#include <dlfcn.h>
#include <epoxy/gl.h>
#include <pthread.h>
#include <unistd.h>

namespace
{
std::atomic<bool> isMending = false;

std::string_view Ask(GLenum name)
{
    const GLubyte* const answer = glGetString(name);
    return answer ? reinterpret_cast<const char*>(answer) : "";
}

bool IsHeldByAnotherThread(pthread_mutex_t& mutex)
{
    return std::atomic_ref(mutex.__data.__lock).load() != 0 && std::atomic_ref(mutex.__data.__owner).load() != gettid();
}

// Gives up after some seconds: a holder that has ended will never let go.
void WaitForHolder(pthread_mutex_t& mutex)
{
    constexpr int mostMilliseconds = 5000;
    for (int waited = 0; waited < mostMilliseconds && IsHeldByAnotherThread(mutex); ++waited)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}
}

bool Corvalenta::MendDriverFenceRace()
{
    isMending = Ask(GL_RENDERER).starts_with("llvmpipe") && Ask(GL_VERSION).contains("Mesa 22.3");
    return isMending;
}

extern "C" int pthread_mutex_destroy(pthread_mutex_t* mutex) noexcept
{
    static const auto destroy = reinterpret_cast<int (*)(pthread_mutex_t*)>(dlsym(RTLD_NEXT, "pthread_mutex_destroy"));
    if (isMending)
    {
        WaitForHolder(*mutex);
    }
    return destroy(mutex);
}
