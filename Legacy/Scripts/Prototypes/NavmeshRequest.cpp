#include "Legacy/Scripts/Prototypes/NavmeshRequest.h"

#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"

#include <utility>

namespace Corvalenta::Legacy
{
void NavmeshRequest::Make(const Object& owner, Ref<NavigationSurface> surface, double secondsBefore,
                          double secondsAfter)
{
    if (!surface || std::exchange(_navmeshRequested, true))
    {
        return;
    }
    Start(owner,
          [=, this](CancellationToken) -> Task<>
          {
              co_await Delay(secondsBefore);
              surface->Rebuild();
              co_await Delay(secondsAfter);
              _navmeshRequested = false;
          });
}
}
