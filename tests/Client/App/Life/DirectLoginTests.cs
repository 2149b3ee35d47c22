/*
 * The client is started directly in the staff training scene against a local test server, then
 * sent through VL2Util.RestartGame so that the login happens again. One test changes the account
 * on the server between starts and expects the new values after each restart. The other takes the
 * server away first and expects the start to end with a single message instead of hanging.
 */
using System.Diagnostics;
using Orrik.Foundation;

namespace Velmora.Tests;

/// <summary>A start straight into a scene, with the real server and the game's own files.</summary>
public class DirectLoginTests
{
    /// <summary>The second login finds what the first one began.</summary>
    [Fact]
    public void A_scene_that_is_opened_alone_has_its_account()
    {
        // Declared before the game, so it is disposed after it and still answers while the game
        // shuts down.
        using var server = new TestServer(Repository.Made);
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_STAFF_TRAINING);
        var player = VL2Util.userDataManager!;
        Assert.Equal((GameDefine.ENUM_SCENE_STAFF_TRAINING, 1, 98), (SceneManager.CurrentSceneId, player.User.Level, player.User.Stamina));

        server.Change(ClientAuthInfo.Instance.Guid, SampleAccount.Fill);
        foreach (bool forgetsLogin in (bool[])[false, true])
        {
            // The first round keeps the local cache and the second clears it; both must end with
            // the same account.
            VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: forgetsLogin);
            // The wait needs a new userDataManager object, because the scene from before the
            // restart could already satisfy the other conditions. That is why player is replaced
            // in each round.
            game.Await(() => VL2Util.userDataManager != player && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
            player = VL2Util.userDataManager!;
            Assert.Equal(("Lumi", 12, 96, 120, 1_284_500), (player.User.Asset.NickName, player.User.Level, player.User.Stamina, player.User.Asset.MaxStamina, player.User.Asset.Gold));
            Assert.Equal(1, player.CharacterManager.GetCharacterList().Single(star => star.UserCharacter.CharacterInvenId == player.User.Asset.RepresentiveCharacterInvenId).UserCharacter.CharacterId);
        }
    }

    [Fact]
    public void Without_an_answer_the_start_ends_with_a_reason()
    {
        // Not a using variable, because the server has to vanish before the restart and not at the
        // end of the test.
        var server = new TestServer(Repository.Made);
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_STAFF_TRAINING);
        server.Dispose();
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
        // Await can't be used here: it fails the test on a fatal error, which is the expected
        // outcome. The loop gives up after 20 real seconds, and the assertion below then fails.
        for (var waited = Stopwatch.StartNew(); !game.Device.HasQuit && waited.Elapsed.TotalSeconds < 20; Thread.Sleep(1)) game.Host.Step();
        Assert.Contains("DISCONNECT_NETWORK", Assert.Single(game.Device.Told));
    }
}
