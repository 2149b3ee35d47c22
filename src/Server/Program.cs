using System.Globalization;
using Orrik.Foundation;
using Velmora.Server;

CultureInfo.DefaultThreadCurrentCulture = LanguageDefine.Culture;
var settings = new ServerSettings();
GameServer started;
try
{
    settings = ServerSettings.Read(args);
    // The output's first line is the address, or why there is none; so the log goes to the error stream.
    started = await GameServer.Start(
        settings,
        log: static log =>
            log.SetMinimumLevel(LogLevel.Warning)
                .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None) // it would say the same in forty lines
                .AddConsole(static console => console.LogToStandardErrorThreshold = LogLevel.Trace)
    );
}
catch (Exception error)
{
    Console.WriteLine(StartFailure.Explain(error, settings));
    return 1;
}
await using var server = started;
Console.WriteLine(server.Address);

if (settings.WithGame)
    _ = Task.Run(() =>
    {
        Console.OpenStandardInput().CopyTo(Stream.Null);
        server.Stop();
    });
await server.WaitForShutdown();
return 0;
