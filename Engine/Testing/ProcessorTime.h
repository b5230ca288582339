#pragma once

#include <algorithm>
#include <ctime>

namespace Corvalenta
{
// By how much measured times are divided, because limits are written for a build without sanitizers.
#if __has_feature(address_sanitizer)
inline constexpr double SlownessOfThisBuild = 20;
#else
inline constexpr double SlownessOfThisBuild = 1;
#endif

// Runs `work` several times and returns the shortest processor time of a run, in milliseconds, summed over all threads.
// Other programs hardly change the result, unless they keep the memory busy: that can double it.
template <class Work>
double MeasureMilliseconds(int runs, Work&& work)
{
    const auto now = []
    {
        std::timespec time{};
        clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
    };
    double best = 1e9;
    for (int i = 0; i < runs; ++i)
    {
        const double start = now();
        work();
        best = std::min(best, now() - start);
    }
    return best / SlownessOfThisBuild;
}
}
