// Shows the pages of the gallery in a window.
// With "--shot FOLDER [PAGE...]", saves images of all pages, or only of the given ones, in a folder instead.
using Orrik.Host;
using Velmora.Gallery;

Log.Sink = static (level, text) => Console.WriteLine($"{level}: {text}");
if (args is ["--shot", var folder, .. var names])
{
    Log.Sink = static (level, text) =>
    {
        if (level >= LogLevel.Error)
            Console.Error.WriteLine(text);
    };
    var pages = Page.All.ToDictionary(Page.GetName);
    if (names.Except(pages.Keys).FirstOrDefault() is { } unknown)
    {
        Console.Error.WriteLine($"There is no page '{unknown}'. Use some of these: {string.Join(", ", pages.Keys)}.");
        return 1;
    }
    foreach (var name in names.Length == 0 ? pages.Keys : names.AsEnumerable())
        Screenshots.Take(pages[name], folder);
}
else
{
    GameHost.RunWindow(
        "Gallery",
        AppContext.BaseDirectory,
        Path.Combine(AppContext.BaseDirectory, "player"),
        static () => Template.Create<PageList>(GameHost.Current!.UiRoot)
    );
}
return 0;
