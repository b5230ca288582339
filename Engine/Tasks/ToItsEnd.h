#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
// `co_await ToItsEnd(task)`: waits also when the waiter is cancelled meanwhile, which then looks at its token itself.
// For what runs on a token of its own and must not be left half done, such as a purchase.
template <class T>
Detail::Shielded<T> ToItsEnd(Task<T> task)
{
    return {std::move(task)};
}
}
