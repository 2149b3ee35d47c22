using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>A command as it travels.</summary>
[SnakeCase]
public sealed class JsonRequest(WebProtocol id, Request request)
{
    public WebProtocol Id => id;
    public string Method { get; } = ProtocolTable.GetMethod(id);
    public List<object?> Params { get; } = WebRequestSerializer.SerializeToArrayList(request);

    /// <summary>What was sent, for the handler of the reply.</summary>
    [JsonIgnore]
    public Request OriginalRequest => request;
}
