/*
 * Finds the symbol of an icon for a name that a game gives to something. The whole name is tried
 * first as the name of an icon, then its words from left to right, and the first word that leads
 * to an icon wins. A word can be the name of an icon, a common word that the second table maps to
 * one, or the plural of either. Both tables are constant and searched by halves, so they must stay
 * sorted. The result is 0 if nothing fits.
 */
#include "Engine/Drawing/Icons.h"

#include <algorithm>
#include <cctype>
#include <string>
#include <vector>

namespace Corvalenta
{
namespace
{
// Two names may share a symbol, as "hand-grab" and "hand-rock" do, but a name should occur only
// once, because the search stops at the first of equal names.
struct Icon
{
    // In lower case, and sorted by character codes, where a hyphen comes before the letters:
    // "arrow-up" stands before "arrows". An entry in the wrong place can make itself or others
    // impossible to find. Names with a hyphen are found only by the exact name or through `Words`,
    // because `SplitWords` cuts at hyphens.
    std::string_view Name;
    // Must not be 0, which means that nothing was found. Some symbols, such as 0x1F0A1, need more
    // than 16 bits.
    char32_t Symbol;
};

// clang-format off
// Sorted by name.
constexpr Icon Icons[] = {
    {"adjust", 0xF042}, {"alembic", 0x2697}, {"anchor", 0xF13D}, {"archive", 0xF187}, {"area-chart", 0xF1FE},
    {"arrow-circle-down", 0xF0AB}, {"arrow-circle-left", 0xF0A8}, {"arrow-circle-right", 0xF0A9},
    {"arrow-circle-up", 0xF0AA}, {"arrow-down", 0xF063}, {"arrow-left", 0xF060}, {"arrow-right", 0xF061},
    {"arrow-up", 0xF062}, {"arrows", 0xF047}, {"arrows-alt", 0xF0B2}, {"arrows-h", 0xF07E}, {"arrows-v", 0xF07D},
    {"asterisk", 0xF069}, {"atom", 0x269B}, {"backward", 0xF04A}, {"balance-scale", 0xF24E}, {"ban", 0xF05E},
    {"bar-chart", 0xF080}, {"bars", 0xF0C9}, {"bath", 0xF2CD}, {"battery-empty", 0xF244}, {"battery-full", 0xF240},
    {"battery-half", 0xF242}, {"bed", 0xF236}, {"beer", 0xF0FC}, {"bell", 0xF0F3}, {"bell-slash", 0xF1F6},
    {"bicycle", 0xF206}, {"binoculars", 0xF1E5}, {"birthday-cake", 0xF1FD}, {"bolt", 0xF0E7}, {"bomb", 0xF1E2},
    {"book", 0xF02D}, {"bookmark", 0xF02E}, {"briefcase", 0xF0B1}, {"bug", 0xF188}, {"building", 0xF1AD},
    {"bullhorn", 0xF0A1}, {"bullseye", 0xF140}, {"bus", 0xF207}, {"calculator", 0xF1EC}, {"calendar", 0xF073},
    {"calendar-check", 0xF274}, {"camera", 0xF030}, {"car", 0xF1B9}, {"card", 0x1F0A1}, {"caret-down", 0xF0D7},
    {"caret-left", 0xF0D9}, {"caret-right", 0xF0DA}, {"caret-up", 0xF0D8}, {"certificate", 0xF0A3}, {"check", 0xF00C},
    {"check-circle", 0xF058}, {"check-square", 0xF14A}, {"chess-bishop", 0x265D}, {"chess-king", 0x265A},
    {"chess-knight", 0x265E}, {"chess-pawn", 0x265F}, {"chess-queen", 0x265B}, {"chess-rook", 0x265C},
    {"chevron-down", 0xF078}, {"chevron-left", 0xF053}, {"chevron-right", 0xF054}, {"chevron-up", 0xF077},
    {"child", 0xF1AE}, {"circle", 0xF111}, {"circle-o", 0xF10C}, {"circle-thin", 0xF1DB}, {"clock", 0xF017},
    {"clone", 0xF24D}, {"cloud", 0xF0C2}, {"club", 0x2663}, {"coffee", 0xF0F4}, {"cog", 0xF013}, {"cogs", 0xF085},
    {"comment", 0xF075}, {"comments", 0xF086}, {"compass", 0xF14E}, {"compress", 0xF066}, {"credit-card", 0xF09D},
    {"crop", 0xF125}, {"crosshairs", 0xF05B}, {"cube", 0xF1B2}, {"cubes", 0xF1B3}, {"cutlery", 0xF0F5},
    {"diamond", 0xF219}, {"die", 0x2684}, {"domino", 0x1F06B}, {"dot-circle", 0xF192}, {"download", 0xF019},
    {"ellipsis-h", 0xF141}, {"ellipsis-v", 0xF142}, {"envelope", 0xF0E0}, {"envelope-open", 0xF2B6},
    {"eraser", 0xF12D}, {"exchange", 0xF0EC}, {"exclamation", 0xF12A}, {"exclamation-circle", 0xF06A},
    {"exclamation-triangle", 0xF071}, {"expand", 0xF065}, {"external-link", 0xF08E}, {"eye", 0xF06E},
    {"eye-slash", 0xF070}, {"eyedropper", 0xF1FB}, {"face-angry", 0x1F620}, {"face-cat", 0x1F63A},
    {"face-cool", 0x1F60E}, {"face-cow", 0x1F42E}, {"face-grin", 0x1F601}, {"face-monkey", 0x1F435},
    {"face-mouse", 0x1F42D}, {"face-sad", 0x1F622}, {"face-wink", 0x1F609}, {"fast-forward", 0xF050},
    {"female", 0xF182}, {"fighter-jet", 0xF0FB}, {"file", 0xF15B}, {"film", 0xF008}, {"filter", 0xF0B0},
    {"fire", 0xF06D}, {"fire-extinguisher", 0xF134}, {"flag", 0xF024}, {"flag-checkered", 0xF11E}, {"flask", 0xF0C3},
    {"floppy", 0xF0C7}, {"flower", 0x273F}, {"folder", 0xF07B}, {"folder-open", 0xF07C}, {"forward", 0xF04E},
    {"frown", 0xF119}, {"futbol", 0xF1E3}, {"gamepad", 0xF11B}, {"gavel", 0xF0E3}, {"gift", 0xF06B},
    {"glass", 0xF000}, {"globe", 0xF0AC}, {"graduation-cap", 0xF19D}, {"hand-grab", 0xF255}, {"hand-o-down", 0xF0A7},
    {"hand-o-left", 0xF0A5}, {"hand-o-right", 0xF0A4}, {"hand-o-up", 0xF0A6}, {"hand-paper", 0xF256},
    {"hand-pointer", 0xF25A}, {"hand-rock", 0xF255}, {"handshake", 0xF2B5}, {"hashtag", 0xF292},
    {"headphones", 0xF025}, {"heart", 0xF004}, {"heart-o", 0xF08A}, {"heartbeat", 0xF21E}, {"hexagon", 0x2B22},
    {"history", 0xF1DA}, {"home", 0xF015}, {"hospital", 0xF0F8}, {"hourglass", 0xF254}, {"hourglass-half", 0xF252},
    {"hourglass-start", 0xF251}, {"id-card", 0xF2C2}, {"inbox", 0xF01C}, {"industry", 0xF275}, {"infinity", 0x221E},
    {"info", 0xF129}, {"info-circle", 0xF05A}, {"key", 0xF084}, {"language", 0xF1AB}, {"leaf", 0xF06C},
    {"lemon", 0xF094}, {"level-up", 0xF148}, {"lightbulb", 0xF0EB}, {"lily", 0x269C}, {"line-chart", 0xF201},
    {"link", 0xF0C1}, {"list", 0xF03A}, {"list-alt", 0xF022}, {"location-arrow", 0xF124}, {"lock", 0xF023},
    {"magic", 0xF0D0}, {"magnet", 0xF076}, {"male", 0xF183}, {"map", 0xF279}, {"map-marker", 0xF041},
    {"map-o", 0xF278}, {"map-pin", 0xF276}, {"map-signs", 0xF277}, {"medkit", 0xF0FA}, {"meh", 0xF11A},
    {"microchip", 0xF2DB}, {"microphone", 0xF130}, {"minus", 0xF068}, {"minus-circle", 0xF056}, {"mobile", 0xF10B},
    {"money", 0xF0D6}, {"moon", 0xF186}, {"motorcycle", 0xF21C}, {"mouse-pointer", 0xF245}, {"music", 0xF001},
    {"newspaper", 0xF1EA}, {"paint-brush", 0xF1FC}, {"paper-plane", 0xF1D8}, {"paperclip", 0xF0C6}, {"pause", 0xF04C},
    {"pause-circle", 0xF28B}, {"paw", 0xF1B0}, {"pencil", 0xF040}, {"pentagon", 0x2B1F}, {"percent", 0xF295},
    {"phone", 0xF095}, {"pickaxe", 0x2692}, {"picture", 0xF03E}, {"pie-chart", 0xF200}, {"plane", 0xF072},
    {"play", 0xF04B}, {"play-circle", 0xF144}, {"plug", 0xF1E6}, {"plus", 0xF067}, {"plus-circle", 0xF055},
    {"plus-square", 0xF0FE}, {"podcast", 0xF2CE}, {"power-off", 0xF011}, {"puzzle-piece", 0xF12E},
    {"question", 0xF128}, {"question-circle", 0xF059}, {"random", 0xF074}, {"recycle", 0xF1B8}, {"refresh", 0xF021},
    {"repeat", 0xF01E}, {"reply", 0xF112}, {"retweet", 0xF079}, {"road", 0xF018}, {"rocket", 0xF135},
    {"scissors", 0xF0C4}, {"search", 0xF002}, {"search-minus", 0xF010}, {"search-plus", 0xF00E}, {"server", 0xF233},
    {"share", 0xF064}, {"share-alt", 0xF1E0}, {"shield", 0xF132}, {"ship", 0xF21A}, {"shopping-bag", 0xF290},
    {"shopping-basket", 0xF291}, {"shopping-cart", 0xF07A}, {"shower", 0xF2CC}, {"sign-in", 0xF090},
    {"sign-out", 0xF08B}, {"signal", 0xF012}, {"sitemap", 0xF0E8}, {"skull", 0x2620}, {"sliders", 0xF1DE},
    {"smile", 0xF118}, {"snowflake", 0xF2DC}, {"snowman", 0x2603}, {"sort", 0xF0DC}, {"space-shuttle", 0xF197},
    {"spade", 0x2660}, {"sparkle", 0x2747}, {"spinner", 0xF110}, {"spoon", 0xF1B1}, {"square", 0xF0C8},
    {"square-o", 0xF096}, {"star", 0xF005}, {"star-half", 0xF123}, {"star-o", 0xF006}, {"step-backward", 0xF048},
    {"step-forward", 0xF051}, {"stethoscope", 0xF0F1}, {"sticky-note", 0xF249}, {"stop", 0xF04D},
    {"street-view", 0xF21D}, {"subway", 0xF239}, {"suitcase", 0xF0F2}, {"sun", 0xF185}, {"swords", 0x2694},
    {"table", 0xF0CE}, {"tachometer", 0xF0E4}, {"tag", 0xF02B}, {"tags", 0xF02C}, {"tasks", 0xF0AE}, {"taxi", 0xF1BA},
    {"television", 0xF26C}, {"th", 0xF00A}, {"th-large", 0xF009}, {"thermometer-full", 0xF2C7},
    {"thumb-tack", 0xF08D}, {"thumbs-down", 0xF165}, {"thumbs-up", 0xF164}, {"ticket", 0xF145}, {"times", 0xF00D},
    {"times-circle", 0xF057}, {"tint", 0xF043}, {"toggle-off", 0xF204}, {"toggle-on", 0xF205}, {"train", 0xF238},
    {"trash", 0xF1F8}, {"tree", 0xF1BB}, {"trophy", 0xF091}, {"truck", 0xF0D1}, {"umbrella", 0xF0E9},
    {"undo", 0xF0E2}, {"university", 0xF19C}, {"unlock", 0xF09C}, {"unlock-alt", 0xF13E}, {"upload", 0xF093},
    {"user", 0xF007}, {"user-circle", 0xF2BD}, {"user-plus", 0xF234}, {"user-secret", 0xF21B}, {"user-times", 0xF235},
    {"users", 0xF0C0}, {"video-camera", 0xF03D}, {"volume-down", 0xF027}, {"volume-off", 0xF026},
    {"volume-up", 0xF028}, {"wheelchair", 0xF193}, {"wifi", 0xF1EB}, {"wrench", 0xF0AD},};

// What games call things, and the icon that stands for it. Sorted by word.
constexpr struct
{
    // One word in lower case with nothing but letters, since `SplitWords` yields no others. A word
    // that is itself the name of an icon would have no effect here, because `FindWord` asks
    // `Icons` first.
    std::string_view Word;
    // Must be a name from `Icons`, not another entry of `Words`, because it is looked up with
    // `FindExact` only. With an unknown name here the word counts as not found, and `FindIcon`
    // goes on to the next one.
    std::string_view Icon;
} Words[] = {
    {"ad", "film"}, {"age", "hourglass"}, {"ammo", "bullseye"}, {"ammunition", "bullseye"},
    {"angry", "face-angry"}, {"attack", "swords"}, {"avatar", "user-circle"}, {"axe", "pickaxe"},
    {"back", "chevron-left"}, {"bag", "shopping-bag"}, {"battle", "swords"}, {"bill", "money"}, {"boat", "ship"},
    {"boost", "bolt"}, {"boss", "skull"}, {"box", "cube"}, {"burger", "cutlery"}, {"cake", "birthday-cake"},
    {"camp", "fire"}, {"cannon", "bomb"}, {"cart", "shopping-cart"}, {"cash", "money"}, {"cat", "face-cat"},
    {"chest", "archive"}, {"city", "building"}, {"close", "times"}, {"coin", "star"},
    {"cow", "face-cow"}, {"crate", "cube"}, {"crown", "chess-queen"}, {"currency", "diamond"}, {"customer", "user"},
    {"damage", "bolt"}, {"day", "sun"}, {"death", "skull"}, {"dog", "paw"}, {"door", "sign-in"},
    {"drink", "glass"}, {"drop", "tint"}, {"duration", "clock"}, {"energy", "bolt"}, {"experience", "star"},
    {"factory", "industry"}, {"finish", "flag-checkered"}, {"fish", "anchor"}, {"food", "cutlery"},
    {"game", "gamepad"}, {"gem", "diamond"}, {"ghost", "skull"},
    {"glider", "paper-plane"}, {"gold", "star"}, {"hammer", "gavel"}, {"hand", "hand-pointer"},
    {"hat", "graduation-cap"}, {"health", "heart"}, {"house", "home"}, {"income", "line-chart"}, {"item", "cube"},
    {"jump", "arrow-up"}, {"leaderboard", "trophy"}, {"life", "heart"}, {"mail", "envelope"},
    {"menu", "bars"}, {"mill", "industry"}, {"mine", "pickaxe"}, {"mission", "tasks"}, 
    {"monkey", "face-monkey"}, {"monster", "skull"}, {"mouse", "face-mouse"}, {"move", "arrows"}, {"next", "chevron-right"},
    {"notification", "bell"}, {"ok", "check"}, {"options", "cog"}, {"outfit", "male"}, {"pass", "ticket"},
    {"pc", "diamond"}, {"people", "users"}, {"pet", "paw"}, {"place", "map-marker"},
    {"player", "user"}, {"potion", "flask"}, {"power", "bolt"}, {"present", "gift"}, {"profit", "line-chart"},
    {"quest", "exclamation"}, {"radius", "dot-circle"}, {"raft", "ship"}, {"range", "bullseye"}, {"reload", "refresh"},
    {"restart", "refresh"}, {"reward", "gift"}, {"room", "bed"}, {"run", "forward"},
    {"sale", "percent"}, {"settings", "cog"}, {"shoe", "forward"}, {"shop", "shopping-cart"}, {"size", "expand"},
    {"skin", "paint-brush"}, {"sleep", "moon"}, {"snow", "snowflake"}, {"snowball", "snowflake"}, {"sound", "volume-up"},
    {"speed", "tachometer"}, {"stone", "cubes"}, {"store", "shopping-basket"}, {"strength", "hand-rock"},
    {"sword", "swords"}, {"temple", "university"}, {"throw", "futbol"}, {"time", "clock"}, {"timer", "clock"},
    {"token", "certificate"}, {"tool", "wrench"}, {"town", "building"}, {"upgrade", "arrow-circle-up"},
    {"video", "film"}, {"villager", "male"}, {"wallet", "money"}, {"warning", "exclamation-triangle"},
    {"water", "tint"}, {"weapon", "crosshairs"}, {"win", "trophy"}, {"wood", "tree"}, {"work", "briefcase"},
    {"worker", "male"}, {"world", "globe"}, {"xp", "star"},
};
// clang-format on

char32_t FindExact(std::string_view name)
{
    // This is the first entry that does not come before `name`, which need not be equal to it:
    // "coin" leads to "comment", and a name behind the last entry leads to the end. So the end is
    // ruled out before the entry is read, and then the names are compared. Capital letters do not
    // match: "Star" gives 0.
    const auto* icon = std::ranges::lower_bound(Icons, name, {}, &Icon::Name);
    return icon != std::end(Icons) && icon->Name == name ? icon->Symbol : 0;
}

// Expects a word in lower case. "coins" is in neither table, so it is tried again as "coin", which
// `Words` maps to "star", and the result is 0xF005.
char32_t FindWord(std::string_view word)
{
    if (const char32_t symbol = FindExact(word))
    {
        return symbol;
    }
    // The entries have a type without a name, so a lambda picks the key where `FindExact` can use
    // a pointer to the member.
    const auto* known = std::ranges::lower_bound(Words, word, {}, [](const auto& entry) { return entry.Word; });
    if (known != std::end(Words) && known->Word == word)
    {
        return FindExact(known->Icon);
    }
    // The plural comes last, so that words that merely end in s, such as "boss" and "glass", are
    // found as they are. Short words are left whole. Each call drops one letter, so the recursion
    // ends: "class" is tried as "clas" and "cla" and then gives 0.
    return word.size() > 3 && word.ends_with('s') ? FindWord(word.substr(0, word.size() - 1)) : 0;
}

// "SnowballThrow_PC2" has the words "snowball", "throw" and "pc".
std::vector<std::string> SplitWords(std::string_view name)
{
    std::vector<std::string> words;
    // Counts as no letter, so the first letter always opens a word and `words.back()` below has
    // something to refer to.
    char previous = 0;
    for (const char symbol : name)
    {
        const auto letter = static_cast<unsigned char>(symbol);
        if (std::isalpha(letter))
        {
            // A word starts after anything that is not a letter, or where a capital follows a
            // small letter. Capitals in a row stay together, so "PCShop" is the single word
            // "pcshop", while "Gold2Coin" gives "gold" and "coin".
            if (!std::isalpha(previous) || (std::isupper(letter) && std::islower(previous)))
            {
                words.emplace_back();
            }
            // Both tables are in lower case, and their search tells capitals from small letters.
            words.back() += static_cast<char>(std::tolower(letter));
        }
        previous = static_cast<char>(letter & 0x7f); // `isalpha` takes no negative numbers
    }
    return words;
}
}

// The exact name goes first because splitting would lose it: "arrow-up" is an icon, but "ArrowUp"
// gives the words "arrow" and "up", which are both unknown, and so 0. An empty name matches no
// entry and has no words, so it gives 0 too.
char32_t FindIcon(std::string_view name)
{
    if (const char32_t symbol = FindExact(name))
    {
        return symbol;
    }
    // The order of the words decides: "GoldSword" gets the star of "gold", and "SwordGold" gets
    // the swords. For "SnowballThrow_PC2", "snowball" already leads to "snowflake", and the other
    // words are not looked up.
    for (const std::string& word : SplitWords(name))
    {
        if (const char32_t symbol = FindWord(word))
        {
            return symbol;
        }
    }
    return 0;
}
}
