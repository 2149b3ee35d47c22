using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// What players do with their stars and write to them: the server's rules, and that it keeps all of it.
/// </summary>
public sealed class StarCareTests : IDisposable
{
    const int Mira = 1;
    const int Fern = 70;
    const int Helper = 6;
    const int NobodysStar = 99;

    readonly OnlineGame game = new();

    public StarCareTests() => Enter("one");

    public void Dispose() => game.Dispose();

    void Enter(string player)
    {
        game.Forget();
        game.Login(player);
        game.Ask(static request => request.getGameAsset().getCharacterInvenList().getCharacterIllustList());
    }

    bool Status(WebProtocol command, Action<WebRequest2> add) =>
        game.Ask(add)[command].GetProperty("status").GetBoolean();

    bool SetMain(int star) =>
        Status(WebProtocol.setRepresentativeCharacter, request => request.setRepresentativeCharacter(star));

    bool Lock(int star) => Status(WebProtocol.setCharacterLocking, request => request.setCharacterLocking(star));

    bool Like(int star, bool likes = true) =>
        Status(WebProtocol.setLikeCharacter, request => request.setLikeCharacter(star, likes));

    bool Write(int star, string text) =>
        Status(WebProtocol.setCommentCharacter, request => request.setCommentCharacter(star, text));

    bool Report(int letter) =>
        Status(WebProtocol.setCommentCharacterAccusation, request => request.setCommentCharacterAccusation(letter));

    GetCommentCharacterResponse Letters(int star) =>
        WebResponseProcessor.FindResult<GetCommentCharacterResponse>(
            WebProtocol.getCommentCharacter,
            game.Ask(request => request.getCommentCharacter(star)).Text
        )!;

    UserCharacterLikeInfo Likes(int star)
    {
        game.Ask(request => request.getLikeCharacter([star]));
        return game.Player.CharacterManager.GetCharacterLikeInfo(star);
    }

    [Fact]
    public void TheMainStarAndLocksAreKept()
    {
        Assert.Equal((true, false, false), (SetMain(2), SetMain(Helper), SetMain(NobodysStar)));
        Assert.Equal((false, true, false), (Lock(2), Lock(3), Lock(NobodysStar)));
        game.Restart();
        Enter("one");
        Assert.Equal(
            (2, true),
            (
                game.Player.User.Asset.RepresentiveCharacterInvenId,
                game.Player.CharacterManager.GetCharacterDataByInvenId(3)!.UserCharacter.IsLocked
            )
        );
        Assert.True(Lock(3));
        Assert.False(game.Player.CharacterManager.GetCharacterDataByInvenId(3)!.UserCharacter.IsLocked);
    }

    [Fact]
    public void EachPlayerLikesAStarOnce()
    {
        int before = Likes(Mira).LikeCount;
        Assert.Equal((true, false, false), (Like(Mira), Like(Mira), Like(901)));
        Enter("two");
        Assert.Equal((before + 1, false), (Likes(Mira).LikeCount, Likes(Mira).IsLike));
        Like(Mira);
        game.Restart();
        Enter("one");
        var likes = Likes(Mira);
        Assert.Equal((before + 2, 100, true), (likes.LikeCount, likes.LikePercent, likes.IsLike));
        Assert.Equal((true, before + 1), (Like(Mira, false), Likes(Mira).LikeCount));
        Assert.InRange(Likes(Fern).LikePercent, 1, 99);
    }

    [Fact]
    public void ALetterReachesTheOthersUntilANewOneTakesItsPlace()
    {
        Assert.Equal(
            (false, false, true, true),
            (Write(Mira, "  "), Write(Mira, new('x', 101)), Write(Mira, "First"), Write(Mira, "Second"))
        );
        Assert.Equal("Second", Assert.Single(Letters(Mira).MyCommentList!).Comment);
        Assert.DoesNotContain(Letters(Mira).CharacterCommentList!, static letter => letter.Comment == "Second");
        Assert.Empty(Letters(Fern).MyCommentList!);

        game.Restart();
        Enter("two");
        var wall = Letters(Mira).CharacterCommentList!;
        Assert.Equal((12, 12), (wall.Count, wall.DistinctBy(static letter => letter.CommentId).Count()));
        var second = Assert.Single(wall, static letter => letter.Comment is "First" or "Second");
        Assert.Equal((true, false, false), (Report(second.CommentId), Report(second.CommentId), Report(12345)));
        Write(Mira, "Third");
        Enter("three");
        Assert.Equal(12, Letters(Mira).CharacterCommentList!.DistinctBy(static letter => letter.CommentId).Count());
    }

    [Fact]
    public void MoreRoomCostsMoreEachTimeUntilThereIsNoMore()
    {
        var shop = PlayerWorld.Tables.ShopManager;
        for (int bought = 0; shop.GetBuyInvenBase(bought) is { } offer; bought++)
        {
            var asset = game.Player.User.Asset;
            bool status = Status(WebProtocol.buyInventory, static request => request.buyInventory("CHARACTER", "CASH"));
            Assert.Equal(asset.PrismPoint >= offer.Cash, status);
            if (!status)
                break;
            game.Ask(static request => request.getGameAsset());
            var now = game.Player.User.Asset;
            Assert.Equal(
                (asset.PrismPoint - offer.Cash, asset.CharacterInvenCount + offer.Amount, bought + 1),
                (now.PrismPoint, now.CharacterInvenCount, now.CharacterInvenBuyCount)
            );
        }
        Assert.True(game.Player.User.Asset.CharacterInvenBuyCount > 1);
        Assert.NotEmpty(game.Ask(static request => request.buyInventory("CHARACTER", "STAMINA")).Refused);
    }
}
