/*
 * Combines requests for a rebuild into one, and holds agents back until there is walkable ground
 * near them.
 */
#include "Legacy/Scripts/Prototypes/NavmeshRequest.h"

#include "Engine/Fields/TypeTable.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationMesh.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"

#include <utility>

namespace Corvalenta::Legacy
{
REGISTER(WaitsForWays)

void NavmeshRequest::Make(const Object& owner, Ref<NavigationSurface> surface, double secondsBefore,
                          double secondsAfter)
{
    // The surface is tested first, so a request without one does not block later ones.
    if (!surface || std::exchange(_navmeshRequested, true))
    {
        return;
    }
    Start(owner,
          [=, this](CancellationToken) -> Task<>
          {
              co_await Delay(secondsBefore);
              // In the frame in which the scene ends, the surface has gone already, but this task still runs.
              if (surface)
              {
                  // Also serves the requests that were ignored during the first wait.
                  surface->Rebuild();
              }
              co_await Delay(secondsAfter);
              _navmeshRequested = false;
          });
}

void WaitsForWays::OnUpdate()
{
    if (NearestWalkablePoint(GetNode().Position(), NavigationMesh::Reach))
    {
        Get<NavigationAgent>()->SetEnabled(true);
        // Its work is done, so it stops searching in every frame.
        SetEnabled(false);
    }
}
}
