#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Legacy
{
class NPC;
}

namespace Corvalenta::Legacy::Hexa
{
// Shows on the canvas how many gems an animal takes, and how many of them the player has.
class PriceSign final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void Show(int gems, int price);
    // False where the window's edge or the bar at its top would cover the sign.
    bool IsInSight() const;

private:
    Ref<Text> _amount;
    Color _enoughColor = Color::White; // of the sign while the player has enough gems
};

// An animal that waits on its land. It becomes the player's companion for good as soon as the player comes close and
// has enough gems.
class Stray final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // Rises with each animal that the player has won on this island.
    int Price() const;
    // Whether the player sees the animal's price, can pay it, and can walk there.
    bool IsWithinMeans() const;

private:
    void Join();

    int _basePrice = 30;
    float _distance = 2.2f;            // from here on the player is close
    std::optional<Asset<NPC>> _animal; // if missing, it is drawn from the manager's rewards
    Ref<Node> _stand;                  // parent of the animal's model
    Template<PriceSign> _signTemplate;
    Template<Node> _joinEffect;

    Asset<NPC> _companion;
    Ref<PriceSign> _sign;
};
}
