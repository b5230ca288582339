#pragma once

#include "Engine/Content/Template.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy
{
// What a character can look like and carry.
struct CharacterPallette
{
    struct Character
    {
        Template<Node> model; // with an animator, "Prop Slot" and "Slot.R"
        std::string icon;
        float rightHandItemScale = 0; // 0: as large as the item is by itself

        void Fields(FieldVisitor& visit);
    };

    struct Prop
    {
        Template<Node> propModel;
        std::string propIcon;

        void Fields(FieldVisitor& visit);
    };

    std::vector<Character> Characters;
    std::vector<Prop> Props; // as menus show them
    std::vector<Template<Node>> PropsPlain;
    std::vector<Template<Node>> RightHandItems; // every character holds the first one

    void Fields(FieldVisitor& visit);
};
}
