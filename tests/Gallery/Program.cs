// Shows the test pages in a window; "--shot FOLDER" draws each as a picture instead, or only those that are named behind it.
using Orrik.Host;
using Velmora.Gallery;

Log.Sink = static (level, text) => Console.WriteLine($"{level}: {text}");
if (args is ["--shot", var folder, .. var names])
{
    Log.Sink = static (level, text) =>
    {
        if (level >= LogLevel.Error) Console.Error.WriteLine(text);
    };
    foreach (var page in Page.All)
        if (names.Length == 0 || names.Contains(Page.NameOf(page))) Shots.Take(page, folder);
}
else
{
    GameHost.RunWindow("Gallery", AppContext.BaseDirectory, Path.Combine(AppContext.BaseDirectory, "player"),
        static () => Template.Create<Contents>(GameHost.Current!.Ui));
}
