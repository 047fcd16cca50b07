// A map in the second form: a layout whose nodes "..._lua" are moved by scripts.
#pragma once

#include "game/quest/map/map_base.h"
#include "game/quest/map/object_controller.h"

class CMap_v010200 : public CMapBase {
public:
    // False when the layout can't be read.
    bool init(const std::string& path);
    using CMapBase::init;
    void update(float time) override;

private:
    void ResumeShader() override;
    void AnalyzeChildren(Node* node);
    void AnalyzeChild(Node* node);

    std::vector<RefPtr<CObjectController>> controllers_;
};
