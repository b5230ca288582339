#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
// `co_await ToItsEnd(task)` waits until the task has ended, even if the waiter is cancelled meanwhile. The wait does
// not throw `Cancelled` then, unless the waiter's object has been destroyed: the waiter has to look at its token
// itself. For a task that runs on a token of its own and must not be left half done, such as a purchase.
template <class T>
Detail::Shielded<T> ToItsEnd(Task<T> task)
{
    return {std::move(task)};
}
}
