// The decorated ground of a world's map, under its stages: as wide as the design and twice as high.
// Its files have two forms (map_files.md); `CMapGenerator::CreateMap` takes whichever a world has.
#pragma once

#include <set>

#include "engine/scene/node.h"
#include "game/app/base/class_name.h"

class CAppXae;
struct tWorldParam;

class CMapBase : public Node {
public:
    static constexpr const char* kFolder = "UI/bg/menu_map/";

    CMapBase();
    ~CMapBase() override;
    const char* GetClassName() const { return ClassNameOf(typeid(*this)); }
    void onEnter() override { ResumeShader(); }

    // It stands on its head, and so do the stages on it.
    virtual bool IsUIFlipped() const { return false; }

protected:
    // Gives the pictures their programs, at first and after the graphics were lost.
    virtual void ResumeShader() = 0;

    // A map's pictures are large and its own: they leave the cache with it.
    std::string ImagePath(const std::string& name);
    void AddSpritePngMap(const std::string& path);

private:
    void ClearCache();

    std::set<std::string> images_;
    unsigned shaderHandle_;
};

namespace CMapGenerator {
// Makes the map that `CreateMap` will be asked for next, so that its pictures are decoded while the screen
// before it fades.
void Prepare(const tWorldParam* world);
// Null when the world has no map file, or one without anything in it.
CMapBase* CreateMap(const tWorldParam* world);
}  // namespace CMapGenerator
