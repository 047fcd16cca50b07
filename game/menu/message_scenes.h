// Screens that are a text and one button, as rows of a table:
//
//     const CMessageScenes kMessages{
//         {"menu_boxfull", [](Ref*) { return tStringParam::Value("BoxFull"); }},
//         {.scene = "menu_expired", .text = ExpiredText, .caption = gCommonText_Yes,
//          .then = [](CMenuDialog& dialog) { dialog.ReplaceScene("refresh_t", false); }},
//     };
#pragma once

#include "game/menu/dialog_node.h"

struct tMessageScene {
    const char* scene;
    // Gets the screen's parameter. Colour tags and marks such as [BR] are allowed.
    std::function<std::string(Ref*)> text;
    const char* caption = "OK";
    // When the dialog has closed. Without it the screen pops.
    std::function<void(CMenuDialog&)> then;
    // Whether the back key does what the button does.
    bool backKey = false;
    // For `./run --param`.
    Ref* (*paramOfText)(const std::string&) = nullptr;
    // Where the text table may have another caption.
    const char* captionKey = nullptr;
};

// For a screen that is told its text by the one that opens it.
Ref* MessageParam(const std::string& text);
std::string GivenMessage(Ref* param);

class CMessageScenes {
public:
    CMessageScenes(std::initializer_list<tMessageScene> rows);
};
