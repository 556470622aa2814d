// The way to the offers of advertisers, which earn ingots: the store has an entry for whoever wants them. The battle stands still and is
// silent behind them. What they have earned is in the wallet as soon as the wall reports it.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/ads/core/AdsPart.h"

class AudioMixer;
struct OfferwallReport;

class KV_OfferwallOpener : public AdsPart<KV_OfferwallOpener> {
public:
    Needed<SharedVoidEvent> KV_OW_ShowWebviewOfferWall;
    Ref<AudioMixer> gameMixer;

    /// False when something else covers the game. "End" is called once, however it ends.
    bool OpenClassicWall(std::function<void()> end = {});

    FIELDS(KV_OfferwallOpener, Component, KV_OW_ShowWebviewOfferWall, gameMixer)

protected:
    void OnFirstFrame() override;
    void OnFocus(bool hasFocus) override;

private:
    void Close();
    void SetMuted(bool);
    void Earn(const OfferwallReport&);
    std::function<void()> close;  // while it is open
};
