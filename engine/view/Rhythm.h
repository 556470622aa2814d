// When a window's pictures reach its display. Movement is only even if each of them stays for as many of the display's refreshes as
// the others: at 144 Hz, a game that wants 60 pictures a second shows each for two.
#pragma once

class Rhythm {
public:
    /// How many refreshes of the display each picture takes. The rate is that of a second, 0 if nobody knows it.
    static int CountRefreshes(double refreshRate, int wantedPictures);
    /// So long after the last picture was shown the next one is handed over: within the refresh that ends with it, and not much earlier,
    /// so that a display that doesn't wait gets few too many.
    static double GetSecondsToWait(double refreshRate, int wantedPictures);

    void Wait(double refreshRate, int wantedPictures) const;  // before a picture is handed over
    void NoteShown();                                         // once the display has it

private:
    double shownAt = 0;
};
