using System.Globalization;
using Orrik.Foundation;
using Velmora.Server;

CultureInfo.DefaultThreadCurrentCulture = LanguageDefine.Culture;
var settings = ServerSettings.Read(args);

// The output's first line is the address, so the log goes to the error stream.
await using var server = await GameServer.Start(settings, log: static log =>
    log.SetMinimumLevel(LogLevel.Warning).AddConsole(static console => console.LogToStandardErrorThreshold = LogLevel.Trace));
Console.WriteLine(server.Address);

if (settings.WithGame)
    _ = Task.Run(() =>
    {
        Console.OpenStandardInput().CopyTo(Stream.Null);
        server.Stop();
    });
await server.WaitForShutdown();
