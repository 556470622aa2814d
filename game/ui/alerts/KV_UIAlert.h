// The mark on a button or card, shown as long as there is an alert at its path, or below: red for gifts, with their number, and a
// quiet one for all else. Data gives it the path, or code does with Setup().
#pragma once
#include "engine/object/Component.h"

class KV_AlertManager;
class Label;

class KV_UIAlert : public Component {
public:
    bool automatic = false;  // does nothing until Setup()
    std::string alert;
    Ref<SceneObject> alertIcon, quietIcon;
    Ref<Label> count;

    void Setup(const std::string& path);
    void ResetAlert();
    void RemoveAlert();  // hides the mark; what it stands for remains
    void See();          // the player has looked: the alert goes
    void Show();
    void Hide();
    void Refresh();
    void ShowQuiet(bool isOn) { Mark(0, isOn); }  // for callers without a path, which know by themselves when to show it

    FIELDS(KV_UIAlert, Component, automatic, alert, alertIcon, quietIcon, count)
    OPERATIONS(KV_UIAlert, Setup, ResetAlert, RemoveAlert, See, Show, Hide)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Mark(int gifts, bool hasOther);
    bool IsReady() const { return IsActiveAndEnabled() && (!automatic || configured); }
    void Listen();
    void Bind(const Ref<KV_AlertManager>&);
    void Leave();

    bool configured = false;
    Ref<KV_AlertManager> registeredManager;
};
