namespace Velmora.Server;

/// <summary>
/// Serves the short web pages that the game links to: events, help, the store, privacy, terms and refunds.
/// </summary>
public static class PageRoutes
{
    const string Path = "/pages/";

    public static string GetUrl(GameServer server, string page) => server.GetUrl(Path + page);

    public static void MapPages(this IEndpointRouteBuilder app) =>
        app.MapGet(
            Path + "{name}",
            static (string name) =>
                typeof(PageRoutes).Assembly.GetManifestResourceStream(name + ".html") is { } page
                    ? Results.Stream(page, "text/html; charset=utf-8")
                    : Results.NotFound()
        );
}
