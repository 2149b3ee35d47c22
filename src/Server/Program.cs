using System.Globalization;
using Orrik.Foundation;
using Velmora.Server;

// The same settings as the game's, which lies in the same folder.
var configuration = new ConfigurationBuilder()
    .AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true).AddEnvironmentVariables("VELMORA_").AddCommandLine(args).Build();
CultureInfo.DefaultThreadCurrentCulture = LanguageDefine.Culture;

// The output's first line is the address, so the log goes to the error stream.
await using var server = await GameServer.Start(configuration.Get<ServerSettings>() ?? new(),
    log: static log => log.SetMinimumLevel(LogLevel.Warning).AddConsole(static console => console.LogToStandardErrorThreshold = LogLevel.Trace));
Console.WriteLine(server.Address);

// A game that started the server holds its input open; it ends with the game, however that ends.
if (configuration.GetValue<bool>("WithGame"))
    _ = Task.Run(() =>
    {
        Console.OpenStandardInput().CopyTo(Stream.Null);
        server.Stop();
    });
await server.WaitForShutdown();
