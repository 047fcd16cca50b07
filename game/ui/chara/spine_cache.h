// Keeps the skeletons that characters have finished with, and hands them out again for the same files: each
// is loaded once and serves many characters in turn. A few idle ones may stay; beyond that all idle ones go
// on the next frame.
#pragma once

#include "game/app/base/singleton.h"
#include "game/ui/chara/vexa_spine.h"

class CVexaSpineCacheManager : public TSingleton<CVexaSpineCacheManager> {
public:
    const char* GetClassName() const { return "CVexaSpineCacheManager"; }

    // Never null. Whoever gets one holds it, and gives it back with `ReleaseSpine` before letting go.
    CVexaOutlineSpine* createWithFile(const std::string& path, const std::string& atlasPath,
                                      const std::string& outlinePath);
    CVexaSpine* createWithFile(const std::string& path, const std::string& atlasPath);
    void ReleaseSpine(CVexaSpine* spine);

    void GCSafe();  // on the next frame
    void GC();
    void AllReleaseForce() { nodes_.clear(); }
    // After a lost graphics context.
    void ResumeAllShader();
    size_t GetHolderCount() const;

private:
    template <class Holder, class... Paths>
    Holder* Get(const std::string& key, const Paths&... paths);

    std::map<std::string, std::vector<RefPtr<CVexaSpine>>> nodes_;  // by the files
};
