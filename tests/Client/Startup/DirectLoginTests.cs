/*
 * Starts the game against a local test server and compares the account data that the client then
 * holds with fixed values. The StartedGame constructor returns once the first scene is open, so a
 * test can check its result at once. VL2Util.RestartGame does not wait like that, so after a
 * restart the tests run frames themselves until the new login is done or the game has quit.
 */
using System.Diagnostics;
using Orrik.Foundation;

namespace Velmora.Tests;

/// <summary>Starts the game directly in a scene, with the real server and the game's own files.</summary>
public sealed class DirectLoginTests : IDisposable
{
    const int SceneId = GameDefine.ENUM_SCENE_STAFF_TRAINING;

    readonly TestServer server = new(Repository.GeneratedContent);

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_direct_start_loads_the_account()
    {
        using var game = new StartedGame(server, SceneId);
        AssertIsSampleAccount();
        // The first round keeps the local cache and the second one clears it. Both have to lead
        // back to the same account.
        foreach (bool deletesLogin in (bool[])[false, true])
        {
            // A restart replaces this object. Comparing the references tells the new login from
            // the old one, whose open scene could otherwise meet the other two conditions at once.
            var before = VL2Util.userDataManager;
            VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: deletesLogin);
            game.Await(() =>
                VL2Util.userDataManager != before && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut
            );
            AssertIsSampleAccount();
        }
    }

    [Fact]
    public void A_first_start_creates_an_account()
    {
        using var game = new StartedGame(server, SceneId, isNew: true);
        // A new account starts at level 1 with 98 stamina, as the table for new accounts defines.
        Assert.Equal(
            (SceneId, 1, 98),
            (SceneManager.CurrentSceneId, VL2Util.userDataManager!.User.Level, VL2Util.userDataManager.User.Stamina)
        );
    }

    [Fact]
    public void Without_a_connection_the_start_ends_with_an_error_message()
    {
        using var game = new StartedGame(server, SceneId);
        // The address changes only after the constructor has logged in, so the first start
        // succeeds and the restart is the one that fails.
        ClientAuthInfo.Instance.URL = "http://127.0.0.1:9/"; // No server uses this port.
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
        var waited = Stopwatch.StartNew();
        // StartedGame.Await would fail the test on a fatal error, so frames are stepped by hand
        // here. After 20 seconds the loop gives up, and the assertion below reports the missing
        // message.
        while (!game.Device.HasQuit && waited.Elapsed.TotalSeconds < 20)
        {
            game.Step();
            Thread.Sleep(1);
        }
        Assert.Contains("DISCONNECT_NETWORK", Assert.Single(game.Device.ShownMessages));
    }

    /// <summary>Checks that the player's data are those of the sample account.</summary>
    static void AssertIsSampleAccount()
    {
        var player = VL2Util.userDataManager!;
        var account = player.User;
        var songs = player.QuickPlayManager;
        Assert.Equal(
            ("Lumi", 12, 96, 120, 1_284_500, 2_360),
            (
                account.Asset.NickName,
                account.Level,
                account.Stamina,
                account.Asset.MaxStamina,
                account.Asset.Gold,
                account.Asset.PrismPoint
            )
        );
        // Single throws if the representative inventory ID matches no character or more than one,
        // so this also checks that the ID is unique in the list.
        Assert.Equal(
            1,
            player
                .CharacterManager.GetCharacterList()
                .Single(star => star.UserCharacter.CharacterInvenId == account.Asset.RepresentiveCharacterInvenId)
                .UserCharacter.CharacterId
        );
        Assert.Equal(
            ["2/3", "30/30", "0/1", "0/1", "0/1", "1/3"],
            player
                .QuestManager.CreateDailyMissionDataList()
                .Take(6)
                .Select(static mission => $"{mission.CurrentCount}/{mission.GoalCount}")
        );
        // Counts the stages that have a record for songs 1 to 4. Song 4 has to exist for the
        // player although none of its stages has one.
        Assert.Equal(
            [3, 4, 2, 0],
            Enumerable
                .Range(1, 4)
                .Select(song => songs.GetUserSong(song)!.UserStages.Values.Count(static stage => stage.Record != null))
        );
        Assert.Equal(StageState.ST_LOCKED, songs.GetUserSong(5)!.State);
    }
}
