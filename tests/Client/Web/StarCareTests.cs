/*
 * Plays through star features with a client and server held by OnlineGame. Small helpers send one
 * command each and return its status or the data it loads. To prove that something is stored, a
 * test restarts the game, logs in again and reads the value back; to see another player's view, it
 * logs in with a different token.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Sets the main star, locks stars, likes them and writes letters to them, with the real game server.
/// </summary>
public sealed class StarCareTests : IDisposable
{
    // Character IDs.
    const int Mira = 1;
    const int Fern = 70;
    const int Pep = 901;

    // IDs of a star in the player's inventory that only helps others, and of one that doesn't exist.
    const int Helper = 6;
    const int MissingStar = 99;

    readonly OnlineGame game = new();

    /// <summary>
    /// xUnit creates a new instance for each test, so every test starts with its own game, logged
    /// in as "one".
    /// </summary>
    public StarCareTests() => Login("one");

    public void Dispose() => game.Dispose();

    /// <summary>Logs in and loads the player's stars.</summary>
    void Login(string accessToken)
    {
        // Clears the previous player's data first, so that what the tests read afterwards comes
        // from the new login.
        game.ResetPlayer();
        game.Login(accessToken);
        game.Send(static request => request.getGameAsset().getCharacterInvenList().getCharacterIllustList());
    }

    /// <summary>Sends a command and returns the status of its result.</summary>
    bool GetStatus(WebProtocol command, Action<WebRequest2> addCommand) =>
        game.Send(addCommand)[command].GetProperty("status").GetBoolean();

    /// <summary>
    /// Takes an inventory ID, as does ToggleLock. The helpers for likes and letters take a
    /// character ID.
    /// </summary>
    bool SetMain(int star) =>
        GetStatus(WebProtocol.setRepresentativeCharacter, request => request.setRepresentativeCharacter(star));

    /// <summary>Locks or unlocks a star.</summary>
    bool ToggleLock(int star) =>
        GetStatus(WebProtocol.setCharacterLocking, request => request.setCharacterLocking(star));

    bool SetLike(int star, bool isLiked = true) =>
        GetStatus(WebProtocol.setLikeCharacter, request => request.setLikeCharacter(star, isLiked));

    bool SendLetter(int star, string text) =>
        GetStatus(WebProtocol.setCommentCharacter, request => request.setCommentCharacter(star, text));

    /// <summary>
    /// Only the letter's ID is sent, not its star, so IDs must be unique across all stars.
    /// </summary>
    bool ReportLetter(int letterId) =>
        GetStatus(
            WebProtocol.setCommentCharacterAccusation,
            request => request.setCommentCharacterAccusation(letterId)
        );

    GetCommentCharacterResponse GetLetters(int star) =>
        WebResponseProcessor.FindResult<GetCommentCharacterResponse>(
            WebProtocol.getCommentCharacter,
            game.Send(request => request.getCommentCharacter(star)).Text
        )!;

    /// <summary>
    /// The count is read from the player's manager after the reply is processed, so this covers the
    /// game's handling as well as the server's answer.
    /// </summary>
    UserCharacterLikeInfo GetLikes(int star)
    {
        game.Send(request => request.getLikeCharacter([star]));
        return game.Player.CharacterManager.GetCharacterLikeInfo(star);
    }

    [Fact]
    public void The_main_star_and_locks_are_stored()
    {
        // Tuple elements are evaluated from left to right, so star 2 is the main star before the
        // locks are tried. The two refused calls must leave it in place, which is checked after
        // the restart.
        Assert.Equal((true, false, false), (SetMain(2), SetMain(Helper), SetMain(MissingStar)));
        // The status says whether the change was accepted, not whether the star is now locked:
        // unlocking star 3 below returns true, too.
        Assert.Equal((false, true, false), (ToggleLock(2), ToggleLock(3), ToggleLock(MissingStar)));
        game.Restart();
        Login("one");
        Assert.Equal(
            (2, true),
            (
                game.Player.User.Asset.RepresentiveCharacterInvenId,
                game.Player.CharacterManager.GetCharacterDataByInvenId(3)!.UserCharacter.IsLocked
            )
        );
        Assert.True(ToggleLock(3));
        Assert.False(game.Player.CharacterManager.GetCharacterDataByInvenId(3)!.UserCharacter.IsLocked);
    }

    [Fact]
    public void Each_player_can_like_a_star_once()
    {
        int initialLikes = GetLikes(Mira).LikeCount;
        // The player has never had Pep, and can't like a star twice.
        Assert.Equal((true, false, false), (SetLike(Mira), SetLike(Mira), SetLike(Pep)));
        Login("two");
        // The second player sees the first one's like in the count, but IsLike refers only to the
        // player who is logged in.
        Assert.Equal((initialLikes + 1, false), (GetLikes(Mira).LikeCount, GetLikes(Mira).IsLike));
        SetLike(Mira);
        game.Restart();
        Login("one");
        var likes = GetLikes(Mira);
        Assert.Equal((initialLikes + 2, 100, true), (likes.LikeCount, likes.LikePercent, likes.IsLike));
        // The like is taken back before the count is read: two likes less one leave initialLikes +
        // 1.
        Assert.Equal((true, initialLikes + 1), (SetLike(Mira, false), GetLikes(Mira).LikeCount));
        Assert.InRange(GetLikes(Fern).LikePercent, 1, 99);
    }

    /// <summary>Invented players like stars, too. They never change their minds.</summary>
    [Fact]
    public void Likes_grow_from_day_to_day()
    {
        int initialLikes = GetLikes(Mira).LikeCount;
        int likes = initialLikes;
        game.Clock.Time += TimeSpan.FromHours(1);
        // One hour must not change the count; only the passing days below do.
        Assert.Equal(likes, GetLikes(Mira).LikeCount);
        for (int day = 0; day < 10; day++)
        {
            int previousLikes = likes;
            game.Clock.Time += TimeSpan.FromDays(1);
            likes = GetLikes(Mira).LikeCount;
            // A day may add nothing, but the count may never fall. The check after the loop
            // demands growth over the ten days together.
            Assert.InRange(likes - previousLikes, 0, 50);
        }
        Assert.True(likes > initialLikes);
    }

    /// <summary>Otherwise, a letter that was reported at one star would be reported at the others, too.</summary>
    [Fact]
    public void Each_letter_belongs_to_one_star()
    {
        var letters = PlayerFixture
            .Tables.CharacterManager.GetReadOnlyCharacterBaseList()
            .SelectMany(star => GetLetters(star.Id).CharacterCommentList!)
            .ToList();
        // A single star shows 12 letters in the next test, so a larger total needs letters from
        // several stars.
        Assert.True(letters.Count > 12);
        Assert.Distinct(letters.Select(static letter => letter.CommentId));
        Assert.All(letters, static letter => Assert.InRange(letter.Comment.Length, 1, 100));
    }

    [Fact]
    public void Others_see_only_the_latest_letter_of_a_player()
    {
        // Blank text and 101 characters are refused. Both later letters are accepted, and the
        // second takes the place of the first.
        Assert.Equal(
            (false, false, true, true),
            (
                SendLetter(Mira, "  "),
                SendLetter(Mira, new('x', 101)),
                SendLetter(Mira, "First"),
                SendLetter(Mira, "Second")
            )
        );
        Assert.Equal("Second", Assert.Single(GetLetters(Mira).MyCommentList!).Comment);
        // The player's own letter appears in MyCommentList only.
        Assert.DoesNotContain(GetLetters(Mira).CharacterCommentList!, static letter => letter.Comment == "Second");
        Assert.Empty(GetLetters(Fern).MyCommentList!);

        game.Restart();
        Login("two");
        var letters = GetLetters(Mira).CharacterCommentList!;
        Assert.Equal((12, 12), (letters.Count, letters.DistinctBy(static letter => letter.CommentId).Count()));
        // The condition matches either text, so Single also fails if both letters are listed.
        var latestLetter = Assert.Single(letters, static letter => letter.Comment is "First" or "Second");
        // A player can report a letter once; a repeated report and an unknown ID are refused.
        Assert.Equal(
            (true, false, false),
            (ReportLetter(latestLetter.CommentId), ReportLetter(latestLetter.CommentId), ReportLetter(12345))
        );
        SendLetter(Mira, "Third");
        Login("three");
        // Neither the report nor another player's letter may change the number of distinct letters
        // shown.
        Assert.Equal(12, GetLetters(Mira).CharacterCommentList!.DistinctBy(static letter => letter.CommentId).Count());
    }

    [Fact]
    public void Space_for_stars_can_be_bought_at_the_prices_of_the_table()
    {
        var shop = PlayerFixture.Tables.ShopManager;
        // Ends when the table has no further offer or, through the break, when the player can't
        // pay. The number of purchases so far selects the offer.
        for (int bought = 0; shop.GetBuyInvenBase(bought) is { } offer; bought++)
        {
            // Must keep the old numbers after the reload below, or the comparison of before and
            // after would fail.
            var assetBefore = game.Player.User.Asset;
            bool isBought = GetStatus(
                WebProtocol.buyInventory,
                static request => request.buyInventory("CHARACTER", "CASH")
            );
            // Having exactly the price is enough.
            Assert.Equal(assetBefore.PrismPoint >= offer.Cash, isBought);
            if (!isBought)
                break;
            game.Send(static request => request.getGameAsset());
            var assetAfter = game.Player.User.Asset;
            Assert.Equal(
                (assetBefore.PrismPoint - offer.Cash, assetBefore.CharacterInvenCount + offer.Amount, bought + 1),
                (assetAfter.PrismPoint, assetAfter.CharacterInvenCount, assetAfter.CharacterInvenBuyCount)
            );
        }
        // Guards against a loop that passes without buying: at least two purchases must have
        // succeeded.
        Assert.True(game.Player.User.Asset.CharacterInvenBuyCount > 1);
        // A currency that isn't accepted gives an error code, unlike a lack of money, which gives
        // a false status.
        Assert.NotEmpty(game.Send(static request => request.buyInventory("CHARACTER", "STAMINA")).ErrorCodes);
    }
}
