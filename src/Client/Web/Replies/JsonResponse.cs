using System.Text.Json;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The server's answer to one command: a result, or an error.</summary>
[SnakeCase]
public sealed class JsonResponse
{
    public int Id { get; set; }
    public JsonElement? Result { get; set; }
    public JsonResponseError? Error { get; set; }
}

/// <summary>Why a command was refused.</summary>
[SnakeCase]
public sealed class JsonResponseError
{
    public string Code { get; set; } = "";
    public string Message { get; set; } = "";
}
