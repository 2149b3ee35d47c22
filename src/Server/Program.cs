using Velmora.Data;
using Velmora.Server;

var builder = WebApplication.CreateSlimBuilder();
// The same settings as the game's, which lies in the same folder.
builder.Configuration.AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true).AddEnvironmentVariables("VELMORA_").AddCommandLine(args);
builder.WebHost.UseUrls("http://127.0.0.1:0");
// The output's first line is the address, so the log goes to the error stream.
builder.Logging.SetMinimumLevel(LogLevel.Warning).AddConsole(console => console.LogToStandardErrorThreshold = LogLevel.Trace);

var app = builder.Build();
app.MapGet("/alive", () => "alive");
app.MapFiles(Path.Combine(AppContext.BaseDirectory, app.Configuration["Content"] ?? "content", ContentFolders.ServedName));

await app.StartAsync();
Console.WriteLine(app.Urls.Single());

// Whoever started the server holds its input open; it ends with them, however they end.
_ = Task.Run(() =>
{
    Console.OpenStandardInput().CopyTo(Stream.Null);
    app.Lifetime.StopApplication();
});
await app.WaitForShutdownAsync();
