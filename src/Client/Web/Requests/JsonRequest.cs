using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>A command in the form in which it is sent as JSON.</summary>
[SnakeCase]
public sealed class JsonRequest(WebProtocol id, Request request)
{
    public WebProtocol Id => id;
    public string Method { get; } = ProtocolTable.GetMethod(id);
    public List<object?> Params { get; } = WebRequestSerializer.SerializeToArrayList(request);

    /// <summary>The parameters of the command as a record, for the handler of the reply.</summary>
    [JsonIgnore]
    public Request OriginalRequest => request;
}
