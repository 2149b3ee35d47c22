using Velmora.Data;
using Velmora.Server;

namespace Velmora.Tests;

/// <summary>
/// What new accounts have in tests: enough stars, songs, items and mails for everything that tests do. Real accounts
/// start with much less, and with other things after each change of the content.
/// </summary>
static class WellEquippedAccounts
{
    // csharpier-ignore
    static readonly (RewardType Type, int Id, int Value, int DeckSlot)[] contents =
    [
        (RewardType.RT_EXP, 0, 0, 0),
        (RewardType.RT_GOLD, 0, 10_000, 0),
        (RewardType.RT_PRISMPOINT, 0, 300, 0),
        (RewardType.RT_STAMINA, 0, 98, 0),
        (RewardType.RT_PVP_STAMINA, 0, 5, 0),
        (RewardType.RT_ACTION_POINT, 0, 100, 0),
        (RewardType.RT_CHARACTER, 103, 1, 1),
        (RewardType.RT_CHARACTER, 5, 1, 2),
        (RewardType.RT_CHARACTER, 146, 1, 3),
        (RewardType.RT_CHARACTER, 352, 1, 4),
        .. Get(RewardType.RT_CHARACTER, 4, 70, 1, 2, 3, 107, 135, 220),
        .. Get(RewardType.RT_CHARACTER_DETAIL, 2, 3, 4, 5, 6),
        .. Get(RewardType.RT_STAFF, 131, 131, 132, 133, 134, 135, 136, 137, 138, 139, 139, 140),
        .. Get(RewardType.RT_SONG, 1, 2, 6, 8),
        (RewardType.RT_ITEM, 1, 1, 0),
        (RewardType.RT_ITEM, 2, 5, 0),
        (RewardType.RT_ITEM, 11, 5, 0),
        (RewardType.RT_ITEM, 2001, 10, 0),
        (RewardType.RT_ITEM, 2011, 3, 0),
    ];

    // csharpier-ignore
    static readonly (string Title, RewardType Type, int Id, int Value)[] mails =
    [
        ("A new name for a new start", RewardType.RT_ITEM, 9, 1),
        ("Wren is at the door, with a drum", RewardType.RT_CHARACTER, 107, 1),
        ("A head start for duels", RewardType.RT_PEAK_POINT, 0, 1500),
        ("Your first big casting", RewardType.RT_ITEM, 1, 1),
        ("Somebody left a box for you", RewardType.RT_ITEM, 31, 1),
        ("Teachers ask for you", RewardType.RT_ITEM, 11, 12),
        ("Star pieces for Wren", RewardType.RT_CHARACTER_PIECE, 107, 50),
        ("The scouts have been busy", RewardType.RT_ITEM, 13, 30),
        ("Gems for your first big castings", RewardType.RT_PRISMPOINT, 0, 3000),
        ("Welcome to the mountain!", RewardType.RT_GOLD, 0, 12_000),
        ("For the house and everyone in it", RewardType.RT_GOLD, 0, 300_000),
        ("Pep and friends would like to help with the practice", RewardType.RT_CHARACTER, 901, 15),
        ("Plum makes every note stronger", RewardType.RT_CHARACTER, 904, 2),
        ("Zap dares more than anybody", RewardType.RT_CHARACTER, 906, 6),
        ("Crest lifts others up", RewardType.RT_CHARACTER_DETAIL, 8, 3),
        ("Pebbles that hum", RewardType.RT_ITEM, 1001, 250),
        ("Stones that hum louder", RewardType.RT_ITEM, 1002, 60),
        ("Crystals that sing", RewardType.RT_ITEM, 1003, 45),
    ];

    /// <summary>Lets all accounts that a server creates from now on start with these contents.</summary>
    public static void UseIn(GameServer server)
    {
        server.GameData.NewAccount =
        [
            .. contents.Select(static row => new NewAccountRow
            {
                Type = row.Type,
                Id = row.Id,
                Value = row.Value,
                DeckSlot = row.DeckSlot,
            }),
        ];
        server.GameData.FirstMails =
        [
            .. mails.Select(static mail => new FirstMail
            {
                Title = mail.Title,
                Type = mail.Type,
                Id = mail.Id,
                Value = mail.Value,
            }),
        ];
    }

    static IEnumerable<(RewardType, int, int, int)> Get(RewardType type, params int[] ids) =>
        ids.Select(id => (type, id, 1, 0));
}
