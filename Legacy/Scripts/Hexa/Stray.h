#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
class Text;
class WorldShape;
}

namespace Corvalenta::Legacy
{
class NPC;
}

namespace Corvalenta::Legacy::Hexa
{
class Cell;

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

// An animal that waits on its land, opposite the land's arrow. It becomes the player's companion for good if the player
// has enough gems and stays in its ring for a moment.
class Stray final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Rises with each animal that the player has won on this island.
    int Price() const;
    // Whether the player sees the animal's price, can pay it, and can walk there.
    bool IsWithinMeans() const;

private:
    // What the player does not have yet comes first, then what no other stray is.
    Asset<NPC> ChooseKind() const;
    void Appear();
    // Returns true while the animal is still on its way.
    bool KeepOffTheArrow();
    // The cell's arrow, or null if the cell makes no offer.
    const Node* FindArrow() const;
    bool IsPlayerInRing() const;
    void Join();

    int _basePrice = 30;
    float _distance = 1.1f; // of the player from the middle of the ring; a little more than its radius
    double _secondsToJoin = 1;
    std::optional<Asset<NPC>> _animal; // if missing, it is drawn from the manager's rewards
    std::vector<Asset<NPC>> _kinds;    // the other kinds from which `ChooseKind` chooses
    Ref<Node> _stand;                  // parent of the animal's model
    Ref<WorldShape> _ring;             // fills until the animal joins
    Template<PriceSign> _signTemplate;
    Template<Node> _joinEffect;

    Asset<NPC> _companion; // empty until the player comes near enough to see it
    Ref<PriceSign> _sign;
    double _secondsInRing = 0;
    bool _hasComeByItself = false; // whether it walked up to a player who stood still, and who may not want it
};
}
