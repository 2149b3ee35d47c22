using System.Security.Cryptography;
using Microsoft.Net.Http.Headers;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Hands out the game's files: patches, pictures, and what commands have made ready for one player.</summary>
public static class FileRoutes
{
    /// <param name="app">Takes the routes.</param>
    /// <param name="servedFolder">The folder with the patches and the images in it.</param>
    /// <param name="beforeFile">
    /// Runs before each file, with its path below the served folder: it may take its time, and false fails the request.
    /// For tests.
    /// </param>
    public static void MapFiles(
        this IEndpointRouteBuilder app,
        string servedFolder,
        Func<string, Task<bool>>? beforeFile = null
    )
    {
        async Task<IResult> ServeFile(string folder, string path, bool isTagged)
        {
            if (beforeFile != null && !await beforeFile($"{folder}/{path}"))
                return Results.StatusCode(StatusCodes.Status500InternalServerError);
            if (SafePath.Resolve(Path.Combine(servedFolder, folder), path) is not { } file || !File.Exists(file))
                return Results.NotFound();
            return Results.File(
                file,
                entityTag: isTagged ? new EntityTagHeaderValue($"\"{await ComputeHash(file)}\"") : null
            );
        }

        app.MapGet("/VL2/Patch/{**path}", (string path) => ServeFile(ContentFolders.PatchName, path, isTagged: false));
        // Players keep the pictures and ask first whether theirs is still the same.
        app.MapMethods(
            "/images/{**path}",
            [HttpMethods.Get, HttpMethods.Head],
            (string path) => ServeFile(ContentFolders.ImagesName, path, isTagged: true)
        );
        app.MapGet(
            "/once/{token}/{name}",
            (string token) => OneTimeFiles.Take(token) is { } bytes ? Results.Bytes(bytes) : Results.NotFound()
        );
    }

    static async Task<string> ComputeHash(string file)
    {
        await using var stream = File.OpenRead(file);
        return Convert.ToHexStringLower(await MD5.HashDataAsync(stream));
    }
}
