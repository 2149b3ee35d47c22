using Velmora.Data;

namespace Velmora.Gallery;

using Velmora.Server; // Inside the namespace, because the game has classes of the same names.

/// <summary>
/// Players who know the owner of the sample account, Lumi: 28 friends, some of whom have sent her stamina, and 3 who
/// want to become friends.
/// </summary>
static class SampleFriends
{
    /// <summary>The number of names in the list that become friends. The remaining ones send requests.</summary>
    const int FriendCount = 28;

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

    static bool areAdded;

    /// <summary>Adds the players to the server that all pages share. Does nothing if they already exist.</summary>
    public static void Add()
    {
        if (areAdded)
            return;
        areAdded = true;
        int lumiGuid = ClientAuthInfo.Instance.Guid;
        foreach (var (index, name) in names.Index())
            // The login has the format of SampleAccount.Login.
            SampleGame.Server.AddAccount($"|||{name}|||{name}|||{name}|||", player => Fill(player, index, lumiGuid));
    }

    static void Fill(Player player, int index, int lumiGuid)
    {
        player.Rename(names[index]);
        player.MoveToRegion(index % 5 + 1);
        player.Account.Level = 9 + index * 7 % 40;
        player.Account.LastLogin = player.Now - TimeSpan.FromHours(1 + index * index / 3.0);
        player.Account.RepresentativeStar = player
            .Give(RewardType.RT_CHARACTER, stars[index % stars.Length], 1)
            .RewardCharacter!.InvenIds[0];
        if (index >= FriendCount)
        {
            player.RequestFriend(lumiGuid);
            return;
        }
        player.Put(new Relation { Other = lumiGuid, Standing = Standing.RequestReceived });
        player.AcceptFriend(lumiGuid);
        if (index % 14 == 0)
            player.GiveStamina(lumiGuid);
    }
}

/// <summary>
/// Replaces the connection to the chat servers. Players with an even ID are online, and nobody answers.
/// </summary>
sealed class OfflineChat : IChatSender
{
    /// <summary>Channel 5 of nation 3, as one number.</summary>
    const int Channel = 35;

    public static VLUChatManager Connect()
    {
        var chat = VL2Util.userDataManager!.ChatManager;
        chat.SetChatSender(new OfflineChat());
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
