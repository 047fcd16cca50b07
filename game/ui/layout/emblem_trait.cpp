/*
 * Shows emblem records in the panels of a layout. A record's sheet is loaded first, then each text
 * and image is filled or hidden by whether the record has a value for it. For list rows,
 * PresetPanels gives the panels of the model their layouts, and BuildPanels fills the panels that
 * it finds by the same name prefix.
 */
#include "game/ui/layout/emblem_trait.h"
#include "game/app/stage/screen.h"
#include "game/ui/layout/widget_trait.h"

#include <set>

#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"

namespace {

// Cut off to get the layout's name: "panel_emblem_small" loads "UI/emblem_small.json".
constexpr std::string_view kPanel = "panel_";

std::vector<Widget*> emblemPanels(Widget* row) {
    return CWidgetTrait::Select<Widget>(
        row, [](Widget* part) { return part->getName().starts_with("panel_emblem_"); });
}

}  // namespace

CEmblemTrait::Records CEmblemTrait::Transform(const std::vector<std::string>& ids) {
    Records records;
    // An unknown id still takes its place, so the records line up with the ids.
    for (auto& id : ids) records.push_back(tEmblemParam::Find(id.c_str()));
    return records;
}

void CEmblemTrait::LoadPList(const Records& records) {
    std::set<std::string> sheets;
    for (auto* emblem : records)
        if (emblem && emblem->packfile) sheets.insert(emblem->packfile);
    for (auto& sheet : sheets) CImageTrait::LoadPList(sheet);
}

Widget* CEmblemTrait::BuildPanel(Widget* panel, const tEmblemParam* emblem) {
    if (!panel) return nullptr;
    // Set both ways, since a panel hidden for one record may be filled again with another.
    panel->setVisible(emblem);
    if (!emblem) return panel;
    // Comes before the images, as those without a slash in their name are frames of a loaded
    // sheet.
    if (emblem->packfile) CImageTrait::LoadPList(emblem->packfile);

    const std::pair<const char*, RecordText> texts[] = {{"txt_emblem_name", emblem->name},
                                                        {"txt_emblem_detail", emblem->detail}};
    // ShowIf gives null both for a widget that the panel lacks and for one it has just hidden, so
    // only shown ones are filled.
    for (auto [name, source] : texts)
        if (auto* text = CAppUIUtil::ShowIf<TextBMFont>(panel, name, source))
            CStringTrait::SetValue(text, CStringTrait::Escape(source));

    const std::pair<const char*, RecordText> images[] = {{"img_emblem_value", emblem->image.value},
                                                         {"img_emblem_detail", emblem->image.detail},
                                                         {"img_emblem_icon", emblem->image.icon},
                                                         {"img_emblem_background", emblem->image.background}};
    for (auto [name, source] : images)
        if (auto* image = CAppUIUtil::ShowIf<ImageView>(panel, name, source))
            CImageTrait::LoadData(image, source + ".png");
    return panel;
}

void CEmblemTrait::PresetPanels(Widget* model) {
    for (Widget* panel : emblemPanels(model))
        CAppTool::AddLayout(panel, "UI/" + panel->getName().substr(kPanel.size()) + ".json");
}

void CEmblemTrait::BuildPanels(Widget* row, const tEmblemParam* emblem) {
    for (Widget* panel : emblemPanels(row)) BuildPanel(panel, emblem);
}
