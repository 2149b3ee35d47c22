namespace Velmora;

/// <summary>
/// What a command sends. Only members with a place of their own travel, without names and in the order of their places;
/// the others stay here for the handler of the reply.
/// </summary>
/// <example><code>record StartTourRequest([SortOrder(1)] int TourId, int UsedGold) : PerUserRequest;</code></example>
public record Request;

/// <summary>A request for the player who is logged in; her number goes first.</summary>
public record PerUserRequest : Request
{
    [SortOrder(0)]
    public int Guid { get; init; } = ClientAuthInfo.Instance.Guid;
}

/// <summary>The place of a value among those that a command sends.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class SortOrderAttribute(int id) : Attribute
{
    public int Id => id;
}

/// <summary>The values of this record stand in its place, each by itself.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class FlattenCompoundAttribute : Attribute;

/// <summary>The log never shows this value.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class SecretAttribute : Attribute;
