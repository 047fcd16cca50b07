// Letting go of skeletons, sheets and textures. Pictures that are in use stay good.
#pragma once

// After new resources have come, so that all is read anew.
void CleanupAllResource();
// Between battles and menus.
void CleanupUnUsedTextureResource();
inline void CleanupUnUsedAllResource() { CleanupUnUsedTextureResource(); }
