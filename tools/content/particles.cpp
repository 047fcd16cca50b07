// Particle effects, one a line: "name entry=value ...", by the entries of engine/render/particles.md. Commas
// stand between the numbers of a value.
#include "tools/content/forms.h"

void makeParticles(Job& job) {
    for (const Line& line : readLines(job.getText())) {
        std::string text = "<plist version=\"1.0\"><dict>\n";
        for (size_t i = 1; i < line.words.size(); ++i) {
            std::string word = line.words[i];
            size_t equals = word.find('=');
            if (equals == std::string::npos) fail(line, "no value: " + word);
            std::replace(word.begin(), word.end(), ',', ' ');
            text +=
                "<key>" + word.substr(0, equals) + "</key><string>" + word.substr(equals + 1) + "</string>\n";
        }
        job.write(job.getFolder() + line.words[0] + ".plist", text + "</dict></plist>\n");
    }
}
