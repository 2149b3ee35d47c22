namespace Velmora.Server;

/// <summary>The short pages that the game leads to: events, help, the store, privacy, terms, giving back.</summary>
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
