#include "Engine/Testing/Player.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::DivirazuDadevod
{
PASTIME("DivirazuDadevod")
{
    Survivor survivor{player};
    survivor.AwaitStart();
    return [survivor]() mutable { survivor.Survive([frames = 0]() mutable { return ++frames > 600; }, 60); };
}
}
