namespace Velmora;

/// <summary>
/// The parameters of a command. Only members with a <see cref="SortOrderAttribute"/> are sent, as a list of values in
/// that order. The other members are kept for the handler of the reply.
/// </summary>
/// <example><code>record StartTourRequest([SortOrder(1)] int TourId, int UsedGold) : PerUserRequest;</code></example>
public record Request;

/// <summary>The parameters of a command for the current player. The first one is the ID of the account.</summary>
public record PerUserRequest : Request
{
    [SortOrder(0)]
    public int Guid { get; init; } = ClientAuthInfo.Instance.Guid;
}

/// <summary>Marks a value that is sent with a command, and defines its position among the values.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class SortOrderAttribute(int id) : Attribute
{
    public int Id => id;
}

/// <summary>Sends the values of a nested record one by one instead of the record itself.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class FlattenCompoundAttribute : Attribute;

/// <summary>Masks a value in the log.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class SecretAttribute : Attribute;
