#pragma once
#include "engine/scene/ObjectBuilder.h"

#include <map>

namespace torvane {

// Lets changes of layout files show in the running game: what a new version says differently is set on the objects that
// the old one has made. What it adds appears when the layout is next used.
class LiveLayouts {
public:
    void Remember(SceneObject& root, const Template& layout);
    // Reads the changed files again. A broken one is logged, and the old one stays.
    void Refresh(const std::vector<std::string>& changedPaths);

private:
    using Versions = std::map<std::string, std::shared_ptr<const Template>, std::less<>>;
    struct Built {
        Ref<SceneObject> root;
        std::string layout;
    };

    // What the layout says about an object and all below it, with the given versions in place of the loaded ones.
    class Statements;
    void Update(const Built& built, const Versions& before) const;

    std::vector<Built> m_built;
};

} // namespace torvane
