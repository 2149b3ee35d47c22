using Velmora.Data;
using static Velmora.PlayProcessor;

namespace Velmora.Tests;

public sealed class PlayStartTests : IDisposable
{
    readonly ServerWorld world = ServerWorld.WithTables();
    readonly List<string> heard = [];
    readonly DeckListItem?[] deck =
    [
        new() { CharacterData = new() { UserCharacter = new UserCharacter { CharacterInvenId = 1 } } },
        null,
        null,
        null,
    ];
    StageKey key = new() { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal };
    ICommonStageBase stage = PlayerWorld.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!;

    public PlayStartTests()
    {
        world.Player.User.SetUserAsset(
            new()
            {
                Level = 1,
                MaxStamina = 98,
                MaxPvpStamina = 5,
                MaxActionPoint = 5,
                CharacterInvenCount = 10,
            }
        );
        Balance(10, 4, 3);
    }

    public void Dispose() => world.Dispose();

    void Balance(int stamina, int pvpStamina, int actionPoints) =>
        world.Player.User.SetUserStamina(
            new()
            {
                Stamina = stamina,
                PvpStamina = pvpStamina,
                ActionPoint = actionPoints,
                RemainTime = 100,
                PvpRemainTime = 100,
                ActionPointRemainTime = 100,
            }
        );

    PlayProcessor Start(int leader = 0, int cost = 5, params DeckListItem?[] slots) =>
        new(
            key,
            slots.Length > 0 ? slots : deck,
            leader,
            world.Player.User,
            world.Player.CharacterManager,
            PlayerWorld.Tables.ShopManager,
            world.Player.AdventureManager,
            new(new Stage { RequiredTicketCount = cost }, stage)
        );

    PlayGameResult Play(PlayProcessor start)
    {
        var result = start.PlayGame(
            restart: false,
            auto: true,
            () => heard.Add("paid"),
            failure => heard.Add($"{failure}"),
            code => heard.Add(code)
        );
        world.Step();
        return result;
    }

    sealed class Stage : CommonUserStage
    {
        public override bool IsAutoplayEnabled => false;
    }

    [Theory]
    [InlineData(StageModeType.Quick, 10, 11)]
    [InlineData(StageModeType.Rank, 4, 5)]
    [InlineData(StageModeType.GhostPvp, 4, 5)]
    [InlineData(StageModeType.Adventure, 3, 4)]
    public void Each_mode_has_its_own_price(StageModeType mode, int enough, int tooMuch)
    {
        key = new() { StageMode = mode };
        Assert.Equal(
            (PlayGameResult.OK, PlayGameResult.NOT_ENOUGH_STAMINA),
            (Start(cost: enough).CheckPlayGame(restart: false), Start(cost: tooMuch).CheckPlayGame(restart: false))
        );
    }

    [Fact]
    public void The_first_thing_that_is_wrong_is_told()
    {
        Assert.Equal(
            PlayGameResult.DECK_SETTING_ERROR,
            Start(0, 99, null, null, null, null).CheckPlayGame(restart: false)
        );
        Assert.Equal(PlayGameResult.DECK_SETTING_ERROR, Start(-1, 99).CheckPlayGame(restart: false));
        Assert.Equal(PlayGameResult.DECK_SETTING_ERROR, Start(4, 99).CheckPlayGame(restart: false));
        Assert.Equal(PlayGameResult.DECK_SETTING_ERROR_NO_LEADER, Start(1, 99).CheckPlayGame(restart: false));
        Assert.Equal(PlayGameResult.DECK_SETTING_ERROR, Start(0, 99, new DeckListItem()).CheckPlayGame(restart: false));
        world.Player.User.SetUserAsset(world.Player.User.Asset with { CharacterInvenCount = 0 });
        Assert.Equal(PlayGameResult.NOT_ENOUGH_STAMINA, Play(Start(0, 99)));
        world.Front.Press();
        Assert.Equal(PlayGameResult.LACK_CHARACTER_INVEN, Play(Start()));
        Assert.Equal(PlayGameResult.OK, Start().CheckPlayGame(restart: true));
        key = new() { StageMode = StageModeType.MainQuest };
        Assert.Equal(PlayGameResult.OK, Start().CheckPlayGame(restart: false));

        Assert.Equal(["NOT_ENOUGH_STAMINA"], heard);
        Assert.Equal("NOT_ENOUGH_STAMINA_INGAME", world.Front.Shown[0]);
        Assert.Empty(world.Sent);
    }

    [Fact]
    public void A_play_is_paid_once_the_server_agrees()
    {
        NewMaker.song.SetIsNew(1, true);
        new UserPrefsWrapHistoryArray().Insert(1);
        new UserPrefsWrapHistoryArray().Insert(2);
        world.Answers[WebProtocol.quickPreview] = """{"game_token":"t","pattern_url":["http://server/chart"]}""";
        key.StageCategoryId = 6;

        Assert.Equal(PlayGameResult.OK, Play(Start()));
        Assert.Equal(
            (5, "paid", "scene 7"),
            (world.Player.User.Stamina, string.Join(' ', heard), world.Front.Shown[^1])
        );
        Assert.Contains("\"sc\"", world.Body(0));
        Assert.Equal(
            (false, "1 2"),
            (NewMaker.song.IsNew(1), string.Join(' ', new UserPrefsWrapHistoryArray().GetHistory()))
        );
    }

    [Fact]
    public void A_refused_play_costs_nothing()
    {
        world.Answers[WebProtocol.quickPreview] = "SVC.01003";
        Play(Start());
        Assert.Equal((10, "SVC.01003"), (world.Player.User.Stamina, string.Join(' ', heard)));
        Assert.DoesNotContain("scene 7", world.Front.Shown);
    }

    /// <summary>The balance fell while the server was asked.</summary>
    [Fact]
    public void A_play_that_can_not_be_paid_here_tells_so()
    {
        world.Answers[WebProtocol.getStaminaInfo] = """{"stamina":2,"remain_time":100}""";
        world.Whole = _ =>
        {
            Balance(1, 0, 0);
            return null;
        };
        Play(Start());
        Assert.Equal((2, "NOT_ENOUGH_STAMINA_INGAME"), (world.Player.User.Stamina, world.Front.Shown[^1]));
        world.Front.Press();
        Assert.Equal(["NOT_ENOUGH_STAMINA"], heard);
    }
}
