// Shows a StreamedAssetsLoader's download, by events wired to it: the size in the question, then a bar and the megabytes.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Label;
class Picture;

class StreamedAssetsLoaderUI : public Component {
public:
    Ref<SceneObject> progressBar, text;  // off until there is something to download
    Ref<Picture> progressBarFill;
    Ref<Label> progressText, alertPanelText;
    TextWith<1> alertPanelString;  // with the size

    void OnDownloadSizeFetched(std::int64_t bytes);
    void OnDownloadProgressUpdate(float progress);

    FIELDS(StreamedAssetsLoaderUI, Component, progressBar, text, progressBarFill, progressText, alertPanelText, alertPanelString)
    OPERATIONS(StreamedAssetsLoaderUI, OnDownloadSizeFetched, OnDownloadProgressUpdate)

private:
    double size = 0;  // decimal megabytes
};
