#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class WorldText;
}

namespace Corvalenta::Legacy
{
class NPC;
}

namespace Corvalenta::Legacy::Hexa
{
// An animal that waits on its land. It becomes the player's companion for good as soon as the player comes close and
// has enough gems. A sign shows how many he has and how many it takes.
class Stray final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // Rises with each companion that the player owns already.
    int Price() const;

private:
    void Join();

    int _basePrice = 15;
    float _distance = 1.7f;            // from here on the player is close
    Color _enoughColor = Color::White; // of the sign while the player has enough gems
    Ref<Node> _stand;                  // parent of the animal's model
    Ref<WorldText> _sign;
    Template<Node> _joinEffect;

    Asset<NPC> _companion;
};
}
