using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ContentsTests
{
    /// <summary>If two lists of the same kind are open, the first one is used.</summary>
    [Fact]
    public void A_list_of_songs_can_be_entered_while_it_is_open()
    {
        using var lobby = new LobbyGame();
        lobby.CloseGreetings();
        lobby.Click("More");
        lobby.Game.Await(static () => LobbyGame.PopupText?.StartsWith("SOLO_TITLE".UiLocalize()) == true);
        lobby.Game.Advance(0.5);

        VL2Util.User.QuickPlayManager.UpdateQuickDungeonList([
            CreateSongList(7, "QUICK_GOLD", "YYYYYYY"),
            CreateSongList(8, "QUICK_GOLD", "YYYYYYY"),
            CreateSongList(9, "QUICK_PIECE", "NNNNNNN"),
        ]);
        lobby.Game.Advance(1.2);
        Assert.Equal(
            (false, true, true),
            (
                LobbyGame.FindButton("Gold day").LockedFlag,
                LobbyGame.FindButton("Study day").LockedFlag,
                LobbyGame.FindButton("Piece day").LockedFlag
            )
        );
        lobby.Click("Gold day");
        lobby.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_QUICK_PLAY);
        Assert.Equal(7, Assert.IsType<QuickPlaySceneParam>(Assert.Single(SceneManager.SceneParam!)).StageCategoryId);
    }

    static QuickDungeon CreateSongList(int id, string kind, string days)
    {
        var now = ServerTimeHelper.GetTime();
        return new()
        {
            Id = id,
            Type = kind,
            DayOfWeek = days,
            EndTime = 235959,
            ServerTimeStamp = now,
            CycleStartDate = now.AddDays(-9),
            CycleEndDate = now.AddDays(9),
        };
    }
}
