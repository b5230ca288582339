/*
 * Keeps a linked list of the registered types and finds them by name or by type_info. Each
 * RegisteredType adds itself when it is constructed. Both forms of Find build their index from
 * that list at their first call, so a type must be registered before then to be found.
 */
#include "Engine/Fields/TypeTable.h"

#include "Engine/Json/Json.h"

#include <algorithm>
#include <fmt/format.h>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Corvalenta
{
namespace
{
// The object that was constructed last; each knows the one before it. Static objects are constructed in no reliable
// order, so this list must not need a constructor of its own.
constinit const RegisteredType* lastRegistered = nullptr;
}

std::string_view QualifiedName(const char* description)
{
    // The description is "const char *Corvalenta::DescribeType() [T = Corvalenta::Block]".
    const std::string_view text = description;
    // Skips the four characters of "T = ". The end is the last ']', so that brackets within the
    // type's name stay part of it.
    const size_t start = text.find("T = ") + 4;
    return text.substr(start, text.rfind(']') - start);
}

std::string_view ShortName(const char* description)
{
    const std::string_view name = QualifiedName(description);
    // Without a colon, rfind gives npos, and adding 1 makes it 0: the whole name is kept.
    return name.substr(name.rfind(':') + 1);
}

// The new object becomes the head of the list, which keeps its bare address, so it must neither
// move nor be destroyed while types are looked up.
RegisteredType::RegisteredType(const std::type_info& info, const char* description, const ComponentType* component,
                               ValueFactory value)
    : _info(info),
      _description(description),
      _component(component),
      _value(value),
      _previous(std::exchange(lastRegistered, this))
{
}

bool RegisteredType::IsNamed(std::string_view name) const
{
    const std::string_view own = QualifiedName();
    // "Home::Cat" fits "Corvalenta::Home::Cat", but "at" does not, as no colon stands before it.
    // Sizes are compared first because for equal ones the index would wrap around.
    return own.ends_with(name) && (own.size() == name.size() || own[own.size() - name.size() - 1] == ':');
}

// A floor's namespace is called like its folder: that of "Games/Home" is Corvalenta::Home. The engine's is Corvalenta
// itself.
bool RegisteredType::IsIn(std::string_view floor) const
{
    const std::string_view name = QualifiedName();
    const std::string_view scope = name.substr(0, name.rfind("::"));
    if (floor == "Engine")
    {
        return scope == "Corvalenta" || scope == "Corvalenta::(anonymous namespace)";
    }
    const std::string own = fmt::format("Corvalenta::{}", floor.substr(floor.rfind('/') + 1));
    // The added "::" admits nested namespaces but keeps Corvalenta::HomeTown out of "Games/Home".
    return scope == own || scope.starts_with(own + "::");
}

const RegisteredType& RegisteredType::Find(std::string_view name, std::span<const std::string> floors)
{
    // A multimap, since classes in different namespaces can share their short name.
    static const auto byName = []
    {
        std::unordered_multimap<std::string_view, const RegisteredType*> types;
        for (const RegisteredType* type = lastRegistered; type; type = type->_previous)
        {
            types.emplace(type->Name(), type);
        }
        return types;
    }();

    std::vector<const RegisteredType*> candidates;
    const auto [first, last] = byName.equal_range(name.substr(name.rfind(':') + 1));
    std::for_each(first, last,
                  [&](const auto& entry)
                  {
                      if (entry.second->IsNamed(name))
                      {
                          candidates.push_back(entry.second);
                      }
                  });

    // Remembered before the floors thin out the candidates, so that the message can tell a type in
    // the wrong folder from one that does not exist.
    const RegisteredType* const elsewhere = candidates.empty() ? nullptr : candidates.front();
    // With the floors "Games/Home" and "Engine", a Cat in Corvalenta::Home wins over the engine's.
    // Without floors, candidates from all namespaces remain.
    if (!floors.empty())
    {
        // The first floor that has such a class decides.
        const auto nearest = std::ranges::find_if(
            floors, [&](const std::string& floor)
            { return std::ranges::any_of(candidates, [&](const auto* type) { return type->IsIn(floor); }); });
        std::erase_if(candidates, [&](const auto* type) { return nearest == floors.end() || !type->IsIn(*nearest); });
    }

    if (candidates.size() == 1)
    {
        return *candidates.front();
    }
    if (candidates.empty() && elsewhere)
    {
        throw JsonError{
            fmt::format("there is no type '{}' for this folder, only {}: a namespace is called like its folder", name,
                        elsewhere->QualifiedName())};
    }
    if (candidates.empty())
    {
        throw JsonError{fmt::format("there is no type '{}'", name)};
    }
    // Several are left if no floors were given, or if namespaces nested in the deciding floor
    // share the name.
    throw JsonError{fmt::format("'{}' may be {} or {}: write more of its name", name, candidates[0]->QualifiedName(),
                                candidates[1]->QualifiedName())};
}

const RegisteredType* RegisteredType::Find(const std::type_info& info)
{
    static const auto byInfo = []
    {
        std::unordered_map<std::type_index, const RegisteredType*> types;
        for (const RegisteredType* type = lastRegistered; type; type = type->_previous)
        {
            // emplace keeps the first entry for a type, which is the one registered last, as the
            // list runs backwards.
            types.emplace(type->_info, type);
        }
        return types;
    }();
    const auto found = byInfo.find(info);
    return found == byInfo.end() ? nullptr : found->second;
}
}
