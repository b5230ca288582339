#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
// `co_await ToItsEnd(task)`: goes on only when the task has ended, also if the waiter is cancelled meanwhile. The
// waiter then looks at its token itself.
template <class T>
auto ToItsEnd(Task<T> task)
{
    return Detail::Shielded<T>{std::move(task)};
}
}
