using System.Globalization;
using Orrik.Foundation;
using Velmora.Server;

CultureInfo.DefaultThreadCurrentCulture = LanguageDefine.Culture;
var settings = new ServerSettings();
ErrorLog? errorLog = null;
GameServer started;
try
{
    settings = ServerSettings.Read(args);
    errorLog = new(settings.Errors);
    // The game reads the server's address, or the reason why it can't start, from the first line of the output.
    // Therefore the log goes to the error stream, and StartFailure explains errors instead of the framework.
    started = await GameServer.Start(
        settings,
        log: log =>
            log.SetMinimumLevel(LogLevel.Warning)
                .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None)
                .AddFilter("Velmora.Server", LogLevel.Information)
                .AddProvider(new ErrorLogProvider(errorLog))
                .AddConsole(static console => console.LogToStandardErrorThreshold = LogLevel.Trace)
    );
}
catch (Exception error)
{
    errorLog?.Write(error, "The server can't start");
    Console.WriteLine(StartFailure.Explain(error, settings));
    return 1;
}
await using var server = started;
Console.WriteLine(server.Address);

// The input ends when the game that started the server does.
if (settings.WithGame)
    _ = Task.Run(() =>
    {
        Console.OpenStandardInput().CopyTo(Stream.Null);
        server.Stop();
    });
await server.WaitForShutdown();
return 0;
