// "pack.sheet": pictures, one a line, that lie together on "pack.png"; "pack.plist" says where.
#include "tools/content/forms.h"
#include "tools/content/packer.h"
#include "tools/content/picture.h"

void makeSheet(Job& job) {
    std::vector<Picture> pictures = drawPictures(job);
    std::vector<const Canvas*> canvases;
    for (const Picture& picture : pictures) canvases.push_back(&picture.canvas);
    std::vector<Place> places;
    Canvas sheet = pack(canvases, places);

    std::string stem = job.getStem(), file = stem.substr(stem.rfind('/') + 1) + ".png";
    std::string list = "<plist version=\"1.0\"><dict>\n<key>picture</key><string>" + file + "</string>\n";
    for (size_t i = 0; i < pictures.size(); ++i) {
        list += "<key>" + pictures[i].name + "</key><string>" + std::to_string(places[i].x) + " " +
                std::to_string(places[i].y) + " " + std::to_string(canvases[i]->getWidth()) + " " +
                std::to_string(canvases[i]->getHeight()) + "</string>\n";
    }
    job.write(stem + ".plist", list + "</dict></plist>\n");
    job.write(stem + ".png", sheet.toPng());
}

// "all.sheets": a list, "all.plist", that brings along every sheet of its folder. Their frames share one name
// space with those of the sheet that the folder is named after.
void makeSheetList(Job& job) {
    std::string folder = job.getFolder(), common = folder.substr(0, folder.size() - 1) + ".sheet", others;
    std::map<std::string, std::string> owners;
    for (const std::string& sheet : job.find(".sheet")) {
        if (!sheet.starts_with(folder) && sheet != common) continue;
        others += sheet.substr(0, sheet.rfind('.')) + ".plist ";
        for (const Line& line : readPictures(job.read(sheet))) {
            auto [owner, isNew] = owners.emplace(line.words[0], sheet);
            if (!isNew) fail(line, line.words[0] + " is in " + owner->second + " and in " + sheet);
        }
    }
    job.write(job.getStem() + ".plist", "<plist version=\"1.0\"><dict>\n<key>sheets</key><string>" + others +
                                            "</string>\n</dict></plist>\n");
}
