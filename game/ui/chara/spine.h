// The skeletons of characters: one that tells after each update, and one that also draws an outline and a
// shadow.
#pragma once

#include "engine/skeleton/skeleton_node.h"

class Spine : public SkeletonNode {
public:
    // Null when a file cannot be read.
    static Spine* createWithFile(const std::string& path, const std::string& atlasPath, float scale = 1);

    void setAfterUpdateListener(std::function<void(Spine*)> listener) { afterUpdate_ = std::move(listener); }
    void update(float time) override;
    void setPace(float pace) { pace_ = pace; }

    // Where the bone is, turned and scaled with it, in this node's space.
    static Mat4 convertToNodeTransform(const Bone& bone);
    // Pictures of the same names out of another atlas.
    void setAtlas(Atlas* atlas);
    // Other pages for the same atlas; false when it cannot be read.
    bool resetAtlas(const std::string& atlasPath);

private:
    std::function<void(Spine*)> afterUpdate_;
    float pace_ = 1;
};

class COutlineSpine : public Spine {
public:
    static COutlineSpine* createWithFile(const std::string& path, const std::string& atlasPath,
                                         float scale = 1);
    ~COutlineSpine() override;

    // A picture laid out like the skeleton's page, a little fatter and in one colour.
    void OutLineTexture(const std::string& path);
    void OutLineEnable(bool enabled) { outline_ = enabled; }
    void ShadowEnable(bool enabled) { shadow_ = enabled; }
    // Where a point one unit above the feet falls.
    void ShadowVec(Vec3 direction) { shadowDirection_ = direction; }
    // After the programs have been built anew.
    void ResetShader();

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    void Initialize();

    RefPtr<ProgramState> outlineState_, shadowState_;
    RefPtr<Texture2D> texture_;
    bool outline_ = true, shadow_ = false;
    Vec3 shadowDirection_{0.2f, 0.15f, 0};
};
