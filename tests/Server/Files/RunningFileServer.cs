using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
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
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        builder.Services.AddRoutingCore();
        app = builder.Build();
        app.MapFiles(servedFolder, beforeFile);
        app.StartAsync().Wait();
    }

    public string Url => app.Urls.Single();

    public void Dispose() => app.DisposeAsync().AsTask().Wait();
}
