#pragma once

#include "Engine/Content/Template.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy
{
// The models, props and items from which a character's looks are chosen.
struct CharacterPallette
{
    struct Character
    {
        Template<Node> model;         // has an animator, and nodes "Prop Slot" and "Slot.R"
        std::string icon;             // not used at present
        float rightHandItemScale = 0; // 0 leaves the item's own scale

        void Fields(FieldVisitor& visit);
    };

    struct Prop
    {
        Template<Node> propModel;
        std::string propIcon;

        void Fields(FieldVisitor& visit);
    };

    std::vector<Character> Characters;
    std::vector<Prop> Props;                    // only their number is used, by `CharacterVisuals::SetNextProp`
    std::vector<Template<Node>> PropsPlain;     // the props that characters wear and menus show
    std::vector<Template<Node>> RightHandItems; // every character starts with the first one

    void Fields(FieldVisitor& visit);
};
}
