using System.Text.Json;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The reply to one command: either a result or an error.</summary>
[SnakeCase]
public sealed class JsonResponse
{
    public int Id { get; set; }
    public JsonElement? Result { get; set; }
    public JsonResponseError? Error { get; set; }
}

/// <summary>The reason why the server has rejected a command.</summary>
[SnakeCase]
public sealed class JsonResponseError
{
    public string Code { get; set; } = "";
    public string Message { get; set; } = "";
}
