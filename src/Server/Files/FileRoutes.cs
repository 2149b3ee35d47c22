using System.Security.Cryptography;
using Microsoft.Net.Http.Headers;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Serves the files of the game: patches, images, and files that a command has created for one player.
/// </summary>
public static class FileRoutes
{
    /// <param name="servedFolder">Folder that contains the patches and the images.</param>
    /// <param name="beforeFile">
    /// Called before each file is sent, with its path below the served folder. It can delay the file, or return false
    /// to fail the request. For tests.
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
            var tag = isTagged ? new EntityTagHeaderValue($"\"{await ComputeHash(file)}\"") : null;
            return Results.File(file, entityTag: tag);
        }

        app.MapGet("/VL2/Patch/{**path}", (string path) => ServeFile(ContentFolders.PatchName, path, isTagged: false));
        // The game caches images. It compares the tag before it downloads an image again.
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
