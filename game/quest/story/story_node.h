// Somebody or something on a story's stage. Its id says what it looks like: "…_sp" is a skeleton, "…_ae" an
// effect, "sty…" a background, "spr…" a picture; others, such as the narrator, are not seen.
#pragma once

#include "engine/scene/node.h"

class CAppXae;

class CStoryNode : public Node {
public:
    static CStoryNode* create(const std::string& id) { return makeRef<CStoryNode>(id); }
    bool init(const std::string& id);
    using Node::init;

    // What it is called when it speaks.
    void SetName(const std::string& name) { name_ = name; }
    const std::string& GetName() const { return name_.empty() ? getName() : name_; }

    bool IsBackground() const;
    bool IsFigure() const { return picture_ && !IsBackground(); }
    void setColor(Color3 color) override;
    void setOpacity(uint8_t opacity) override;
    void ShowExpression(int number);
    void ShowBalloon(int feeling);

    // `finish` is what the action comes to when it is stopped; without one the node is put back as it is now.
    void Run(Action* action, std::function<void()> finish = nullptr);
    void Stop();
    void Skip() { Stop(); }
    // Off: nothing stops its actions.
    void SetStopActionFlag(bool stops) { stops_ = stops; }

private:
    Node* CreatePicture(const std::string& id);

    std::string name_;
    Node* picture_ = nullptr;  // children
    CAppXae* balloon_ = nullptr;
    std::function<void()> finish_;
    bool stops_ = true;
};
