/*
 * Reports the number of Mail entries the player has.
 */
namespace Velmora.Server;

/// <summary>The mailbox.</summary>
static class MailCommands
{
    [Command("mail.getMailCount")]
    static object GetMailCount(Player player) => new { count = player.All<Mail>().Count };
}
