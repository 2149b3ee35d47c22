using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.Logging;
using Velmora.Server;

namespace Velmora.Tests;

/// <summary>The real file server, running on this machine until it is disposed.</summary>
sealed class RunningFileServer : IDisposable
{
    readonly WebApplication app;

    /// <param name="servedFolder">Folder that contains the patches and the images.</param>
    /// <param name="beforeFile">Called before each file is sent. See <see cref="FileRoutes.MapFiles"/>.</param>
    public RunningFileServer(string servedFolder, Func<string, Task<bool>>? beforeFile = null)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        builder.Logging.ClearProviders();
        app = builder.Build();
        app.MapFiles(servedFolder, beforeFile);
        app.StartAsync().Wait();
    }

    public string Url => app.Urls.Single();

    public void Dispose() => app.DisposeAsync().AsTask().Wait();
}
