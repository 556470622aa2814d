// Frame pacing: decides when a window's pictures are handed to its display. Movement only looks even if every picture is shown
// for the same number of refreshes: at 144 Hz, a game that wants 60 pictures a second shows each for two.
#pragma once

class Rhythm {
public:
    /// For how many refreshes of the display each picture is shown. The refresh rate is in Hz, 0 if unknown.
    static int CountRefreshes(double refreshRate, int wantedPictures);
    /// How long after the last picture was shown the next one is handed over: during the last refresh of the old picture, and
    /// late in it, so that without vertical sync hardly any pictures come too early.
    static double GetSecondsToWait(double refreshRate, int wantedPictures);

    void Wait(double refreshRate, int wantedPictures) const;  // to be called before a picture is handed over
    void NoteShown();                                         // to be called once the display has the picture

private:
    double shownAt = 0;
};
