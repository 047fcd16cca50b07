// Emblems: the badges that players show beside their names.
#pragma once

#include "game/data/master/goods/emblem_param.h"

class Widget;

class CEmblemTrait {
public:
    using Records = std::vector<const tEmblemParam*>;

    static Records SelectRecords(Time now) { return tEmblemParam::Select(now); }
    // Null for an unknown id.
    static Records Transform(const std::vector<std::string>& ids);

    // Loads the sheets with the images of the emblems, each once.
    static void LoadPList(const Records& records);
    static void LoadPList(Time now) { LoadPList(SelectRecords(now)); }

    // Fills a panel with what the emblem has, hides the rest, or all of it without an emblem. Answers the
    // panel.
    static Widget* BuildPanel(Widget* panel, const tEmblemParam* emblem);

    // For the rows of lists. Each "panel_emblem_NAME" of the model gets the layout "UI/emblem_NAME.json";
    // `BuildPanels` fills all of them in a row.
    static void PresetPanels(Widget* model);
    static void BuildPanels(Widget* row, const tEmblemParam* emblem);
};
