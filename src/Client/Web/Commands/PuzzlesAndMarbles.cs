namespace Velmora;

/// <summary>The gift of a window of the day, 1 or 2.</summary>
public sealed record GetAccessEventRewardRequest([SortOrder(1)] int Sequence) : PerUserRequest;

// Puzzles, board games, banners, and gifts for coming.
partial class WebRequest2
{
    public WebRequest2 getAccessEventReward(int sequence) => Add(WebProtocol.getAccessEventReward, new GetAccessEventRewardRequest(sequence));
}
