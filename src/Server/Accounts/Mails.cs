using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>A gift in the mailbox, as the game reads it.</summary>
[SnakeCase]
public sealed class Mail : IThing
{
    static string IThing.Kind => "mail";
    long IThing.Id => MailId;

    public int MailId { get; set; }
    public string Title { get; set; } = "";
    public RewardType RewardType { get; set; }
    public int RewardId { get; set; }
    public int RewardValue { get; set; }

    /// <summary>When it came.</summary>
    [ServerDate] public DateTime OpenDate { get; set; }
}

// What waits in the player's mailbox.
partial class Player
{
    /// <param name="title">Its words, or their key in the table of mail titles.</param>
    public void Send(RewardType type, int id, int value, string title) =>
        Put(new Mail { MailId = ++Account.LastMail, Title = title, RewardType = type, RewardId = id, RewardValue = value, OpenDate = Now });
}
