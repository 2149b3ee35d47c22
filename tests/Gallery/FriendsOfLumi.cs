using Velmora.Data;

namespace Velmora.Gallery;

using Velmora.Server; // in here: the game has classes of the same names

/// <summary>
/// Players whom Lumi knows: thirty friends, some of whom have a gift for her, and three who want to be friends.
/// </summary>
static class FriendsOfLumi
{
    const int Friends = 28; // besides those whom everybody has

    static readonly string[] names =
    [
        "Theo",
        "Ada",
        "Heron",
        "Basil",
        "Pim",
        "Wisp",
        "Fennel",
        "Orla",
        "Birch",
        "Reed",
        "Juno",
        "Linden",
        "Mabel",
        "Nico",
        "Olive",
        "Perry",
        "Quincy",
        "Rosa",
        "Sage",
        "Teasel",
        "Uma",
        "Vesper",
        "Willow",
        "Xan",
        "Yarrow",
        "Zora",
        "Clover",
        "Dill",
        "Nova8",
        "Sparrow",
        "Thyme",
    ];
    static readonly int[] stars = [107, 3, 135, 220, 5, 146, 1, 2, 352, 103, 70, 4];

    static bool isDone;

    public static void Gather()
    {
        if (isDone)
            return;
        isDone = true;
        int lumi = ClientAuthInfo.Instance.Guid;
        foreach (var (i, name) in names.Index())
            SampleWorld.Server.AddAccount($"|||{name}|||{name}|||{name}|||", player => Fill(player, i, lumi));
    }

    static void Fill(Player player, int i, int lumi)
    {
        player.Rename(names[i]);
        player.MoveTo(i % 5 + 1);
        player.Account.Level = 9 + i * 7 % 40;
        player.Account.LastLogin = player.Now - TimeSpan.FromHours(1 + i * i / 3.0);
        player.Account.RepresentativeStar = player
            .Give(RewardType.RT_CHARACTER, stars[i % stars.Length], 1)
            .CharacterValue!.InvenId[0];
        if (i >= Friends)
        {
            player.Befriend(lumi);
            return;
        }
        player.Put(new Relation { Other = lumi, Standing = Standing.Asks });
        player.Accept(lumi);
        if (i % 14 == 0)
            player.GiveStamina(lumi);
    }
}

/// <summary>A chat without a server: half of all players are there, and nobody answers.</summary>
sealed class QuietChat : IChatSender
{
    const int Channel = 35; // CN 5

    public static VLUChatManager Connect()
    {
        var chat = VL2Util.userDataManager!.ChatManager;
        chat.SetChatSender(new QuietChat());
        chat.OnChannelConnected(true, Channel);
        return chat;
    }

    public void ChangeChannel(int nation, int channel) =>
        VL2Util.userDataManager!.ChatManager.OnChannelConnected(true, nation * 10 + channel);

    public void Chat(string message) { }

    public void PrivateChat(int targetGuid, string message) { }

    public void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed) =>
        result([.. guids.Where(static guid => guid % 2 == 0)]);
}
