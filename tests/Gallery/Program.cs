// Shows the test pages in a window; "--shot FOLDER" draws each as a picture instead.
using Orrik.Host;
using Velmora.Gallery;

if (args is ["--shot", var folder])
    foreach (var page in Page.All) Shots.Take(page, folder);
else
    GameHost.RunWindow("Gallery", AppContext.BaseDirectory, Path.Combine(AppContext.BaseDirectory, "player"),
        static () => Template.Create<Contents>(GameHost.Current!.Ui));
