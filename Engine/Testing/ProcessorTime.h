#pragma once

#include <algorithm>
#include <ctime>

namespace Corvalenta
{
// Limits for times hold for a plain build; the sanitizers' checks cost many times as much.
#if __has_feature(address_sanitizer)
inline constexpr double SlownessOfThisBuild = 20;
#else
inline constexpr double SlownessOfThisBuild = 1;
#endif

// The least processor time, in milliseconds, that one of several runs takes in all threads together. Other programs on
// the machine hardly count.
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
