using Velmora.Data;
using static Velmora.PlayProcessor;

namespace Velmora.Tests;

public sealed class PlayStartTests : IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly List<string> results = [];
    readonly DeckListItem?[] deck =
    [
        new() { CharacterData = new() { UserCharacter = new UserCharacter { CharacterInvenId = 1 } } },
        null,
        null,
        null,
    ];
    StageKey key = new() { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal };
    ICommonStageBase stage = PlayerFixture.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!;

    public PlayStartTests()
    {
        fixture.Player.User.SetUserAsset(
            new()
            {
                Level = 1,
                MaxStamina = 98,
                MaxPvpStamina = 5,
                MaxActionPoint = 5,
                CharacterInvenCount = 10,
            }
        );
        SetBalances(10, 4, 3);
    }

    public void Dispose() => fixture.Dispose();

    void SetBalances(int stamina, int pvpStamina, int actionPoints) =>
        fixture.Player.User.SetUserStamina(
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

    PlayProcessor CreateProcessor(int leader = 0, int cost = 5, params DeckListItem?[] slots) =>
        new(
            key,
            slots.Length > 0 ? slots : deck,
            leader,
            fixture.Player.User,
            fixture.Player.CharacterManager,
            PlayerFixture.Tables.ShopManager,
            fixture.Player.AdventureManager,
            new(new Stage { RequiredTicketCount = cost }, stage)
        );

    PlayGameResult Play(PlayProcessor processor)
    {
        var result = processor.PlayGame(
            restart: false,
            auto: true,
            () => results.Add("paid"),
            failure => results.Add($"{failure}"),
            code => results.Add(code)
        );
        fixture.Step();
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
    public void Each_mode_is_paid_from_its_own_balance(StageModeType mode, int enough, int tooMuch)
    {
        key = new() { StageMode = mode };
        Assert.Equal(
            (PlayGameResult.OK, PlayGameResult.NOT_ENOUGH_STAMINA),
            (
                CreateProcessor(cost: enough).CheckPlayGame(restart: false),
                CreateProcessor(cost: tooMuch).CheckPlayGame(restart: false)
            )
        );
    }

    [Fact]
    public void Only_the_first_reason_that_prevents_a_play_is_reported()
    {
        Assert.Equal(
            PlayGameResult.DECK_SETTING_ERROR,
            CreateProcessor(0, 99, null, null, null, null).CheckPlayGame(restart: false)
        );
        Assert.Equal(PlayGameResult.DECK_SETTING_ERROR, CreateProcessor(-1, 99).CheckPlayGame(restart: false));
        Assert.Equal(PlayGameResult.DECK_SETTING_ERROR, CreateProcessor(4, 99).CheckPlayGame(restart: false));
        Assert.Equal(PlayGameResult.DECK_SETTING_ERROR_NO_LEADER, CreateProcessor(1, 99).CheckPlayGame(restart: false));
        Assert.Equal(
            PlayGameResult.DECK_SETTING_ERROR,
            CreateProcessor(0, 99, new DeckListItem()).CheckPlayGame(restart: false)
        );
        fixture.Player.User.SetUserAsset(fixture.Player.User.Asset with { CharacterInvenCount = 0 });
        Assert.Equal(PlayGameResult.NOT_ENOUGH_STAMINA, Play(CreateProcessor(0, 99)));
        fixture.UI.Accept();
        Assert.Equal(PlayGameResult.LACK_CHARACTER_INVEN, Play(CreateProcessor()));
        Assert.Equal(PlayGameResult.OK, CreateProcessor().CheckPlayGame(restart: true));
        key = new() { StageMode = StageModeType.MainQuest };
        Assert.Equal(PlayGameResult.OK, CreateProcessor().CheckPlayGame(restart: false));

        Assert.Equal(["NOT_ENOUGH_STAMINA"], results);
        Assert.Equal("NOT_ENOUGH_STAMINA_INGAME", fixture.UI.Shown[0]);
        Assert.Empty(fixture.Sent);
    }

    [Fact]
    public void A_play_is_paid_when_the_server_has_accepted_it()
    {
        NewMaker.song.SetIsNew(1, true);
        new UserPrefsWrapHistoryArray().Insert(1);
        new UserPrefsWrapHistoryArray().Insert(2);
        fixture.Replies[WebProtocol.quickPreview] = """{"game_token":"t","pattern_url":["http://server/chart"]}""";
        key.StageCategoryId = 6;

        Assert.Equal(PlayGameResult.OK, Play(CreateProcessor()));
        Assert.Equal(
            (5, "paid", "scene 7"), // The scene that loads the song.
            (fixture.Player.User.Stamina, string.Join(' ', results), fixture.UI.Shown[^1])
        );
        Assert.Contains("\"sc\"", fixture.GetBody(0));
        Assert.Equal(
            (false, "1 2"),
            (NewMaker.song.IsNew(1), string.Join(' ', new UserPrefsWrapHistoryArray().GetHistory()))
        );
    }

    [Fact]
    public void A_rejected_play_costs_nothing()
    {
        fixture.Replies[WebProtocol.quickPreview] = ErrorCodes.NoStamina;
        Play(CreateProcessor());
        Assert.Equal((10, ErrorCodes.NoStamina), (fixture.Player.User.Stamina, string.Join(' ', results)));
        Assert.DoesNotContain("scene 7", fixture.UI.Shown);
    }

    /// <summary>The player's stamina has decreased while the request was running.</summary>
    [Fact]
    public void A_message_appears_if_a_play_can_no_longer_be_paid()
    {
        fixture.Replies[WebProtocol.getStaminaInfo] = """{"stamina":2,"remain_time":100}""";
        fixture.ReplyOverride = _ =>
        {
            SetBalances(1, 0, 0);
            return null;
        };
        Play(CreateProcessor());
        Assert.Equal((2, "NOT_ENOUGH_STAMINA_INGAME"), (fixture.Player.User.Stamina, fixture.UI.Shown[^1]));
        fixture.UI.Accept();
        Assert.Equal(["NOT_ENOUGH_STAMINA"], results);
    }
}
