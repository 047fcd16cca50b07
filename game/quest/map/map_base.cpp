/*
 * Builds the ground of a world and sees that its large pictures leave the texture cache with it.
 * Each map signs up to get its shaders back after lost graphics, and signs off when destroyed. The
 * factory first takes a map made ahead, then the layout form of the file, then the list form.
 */
#include "game/quest/map/map_base.h"

#include "engine/render/texture.h"
#include "game/app/base/text/text_format.h"
#include "game/data/master/quest/world_param.h"
#include "game/net/file_util.h"
#include "game/quest/map/layout_map.h"
#include "game/quest/map/list_map.h"
#include "game/ui/effect/shader.h"

CMapBase::CMapBase() : shaderHandle_(CGameTool::RegistResetShaderTarget([this] { ResumeShader(); })) {
    scheduleUpdate();
}

CMapBase::~CMapBase() {
    ClearCache();
    CGameTool::UnRegistResetShaderTarget(shaderHandle_);
}

std::string CMapBase::ImagePath(const std::string& name) {
    return name.empty() ? "" : *images_.insert(kFolder + name).first;
}

void CMapBase::AddSpritePngMap(const std::string& path) {
    if (!path.empty()) images_.insert(path);
}

void CMapBase::ClearCache() {
    for (auto& path : std::exchange(images_, {})) TextureCache::get().remove(path);
}

namespace {

// Never destroyed, since it needs what may be gone at the program's end.
struct tPrepared {
    const tWorldParam* world = nullptr;
    RefPtr<CMapBase> map;
}& prepared = *new tPrepared;

}  // namespace

// `CreateMap` empties the slot before it is filled again, so preparing the same world twice keeps
// the first map.
void CMapGenerator::Prepare(const tWorldParam* world) { prepared = {world, CreateMap(world)}; }

CMapBase* CMapGenerator::CreateMap(const tWorldParam* world) {
    if (!world) return nullptr;
    const tPrepared ready = std::exchange(prepared, {});
    if (ready.map && ready.world == world) {
        // The map must outlive `ready`, which lets go of it on return; the delayed release gives
        // the caller time to add it.
        ready.map->retain();
        ready.map->releaseLater();
        return ready.map.get();
    }
    std::string layout = CMapBase::kFolder + FormatText("map%02d_format02.json", world->type);
    if (CFileUtilEx::IsFileExist(layout.c_str())) return makeRef<CMap_v010200>(layout);
    std::string list = CMapBase::kFolder + FormatText("map%02d.json", world->type);
    if (!CFileUtilEx::IsFileExist(list.c_str())) return nullptr;
    return makeRef<CMap_v010100>(CMapAnalyzer_v010100::Analyze(FileUtils::get().getStringFromFile(list)));
}
