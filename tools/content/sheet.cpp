// "pack.sheet": pictures, one a line, that lie together on "pack.png"; "pack.plist" says where.
#include "tools/content/forms.h"
#include "tools/content/packer.h"
#include "tools/content/picture.h"

void makeSheet(Job& job) {
    std::vector<Picture> pictures = drawPictures(job.getText());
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
