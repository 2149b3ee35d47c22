using Velmora.Data;

namespace Velmora.Server;

/// <summary>Describes events in the form that the game expects.</summary>
static class EventReplies
{
    /// <summary>
    /// Creates the reply for an event, with its period and its images. The event is shown until its end, because its
    /// rewards can only be claimed until then.
    /// </summary>
    public static T Create<T>(Player player, MonthlyEvent monthlyEvent)
        where T : EventBase, new()
    {
        var row = monthlyEvent.Kind.Row;
        return new()
        {
            EventId = monthlyEvent.Id,
            StartDate = monthlyEvent.Start,
            EndDate = monthlyEvent.End,
            ExposeDate = monthlyEvent.End,
            BackgroundImageURL = GetUrl(row.Picture),
            ListImageURL = GetUrl(row.ListPicture),
        };

        string GetUrl(string picture) =>
            GetImageUrl(player, picture.Replace("{star}", $"{monthlyEvent.Kind.Star}", StringComparison.Ordinal));
    }

    /// <summary>Returns the URL of a generated image.</summary>
    public static string GetImageUrl(Player player, string name) => player.Server.GetUrl($"/images/event/{name}.jpg");
}
