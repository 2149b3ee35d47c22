var builder = WebApplication.CreateSlimBuilder(args);
builder.WebHost.UseUrls("http://127.0.0.1:0");
// The output's first line is the address, so the log goes to the error stream.
builder.Logging.SetMinimumLevel(LogLevel.Warning).AddConsole(console => console.LogToStandardErrorThreshold = LogLevel.Trace);

var app = builder.Build();
app.MapGet("/alive", () => "alive");

await app.StartAsync();
Console.WriteLine(app.Urls.Single());

// Whoever started the server holds its input open; it ends with them, however they end.
_ = Task.Run(() =>
{
    Console.OpenStandardInput().CopyTo(Stream.Null);
    app.Lifetime.StopApplication();
});
await app.WaitForShutdownAsync();
