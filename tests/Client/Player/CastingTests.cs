using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Tests.PlayerWorld;

namespace Velmora.Tests;

public sealed class CastingTests : IDisposable
{
    const int Hour = 3600;

    readonly PlayerWorld world = new();
    readonly OpenMenu menu = new();
    readonly VLUUserManager account = new();
    readonly VLUItemManager items = new();
    readonly VLUGachaManager castings;

    public CastingTests()
    {
        var tables = new VLMGachaManager().With(
            (
                "Gacha/vl2_bt_gacha",
                """
                gacha_id,free_cycle,free_count,free_cooltime,is_gacha_10,gacha_10_discount_rate,gacha_type_1,gacha_id_1,gacha_cost_1,gacha_type_2,gacha_id_2,gacha_cost_2
                7,24,2,10,Y,10,GOLD,0,100,,,
                8,0,0,0,Y,0,ITEM,3,0,,,
                21,0,0,0,N,0,ITEM,13,30,GOLD,0,5000
                22,0,0,0,N,0,ITEM,13,10,,,
                205,12,1,0,N,0,CHARACTER_PIECE,5,10,GOLD,0,500

                """
            ),
            (
                "Gacha/gacha_ui",
                """
                starcasting_ui_type,starcasting_ui_id,gacha_id,gacha_grade
                CASTING,2,7,NORMAL
                CASTING,1,8,SUPER
                CASTING,3,99,SUPER
                TICKET_SCOUT,1,21,NORMAL
                TICKET_SCOUT,2,22,NORMAL

                """
            )
        );
        var stars = new VLMCharacterManager().With(
            ("character/vl2_bt_character", "character_id,min_grade,is_use\n1005,5,Y\n1006,4,Y\n")
        );
        castings = new(account, items, menu);
        castings.Initialize(tables, tables, stars, Tables.ConfigManager);
    }

    public void Dispose() => world.Dispose();

    void Receive(List<UserGachaFreeStatus> free) =>
        castings.ApplyGachaFreeStatusResponse(new() { GachaFreeStatusList = free });

    IUserGachaFreeStatus Free => castings.CreateFreeStarCastingList().Single().UserGachaFreeStatus!;

    [Fact]
    public void Free_draws_wait_between_each_other_and_come_back_together()
    {
        Receive([new() { GachaId = 7, Count = 2 }, new() { GachaId = 7, Count = 1 }, new() { GachaId = 99 }]);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        Assert.Equal((1, 600, 24 * Hour), (Free.Count, Free.CoolTime, Free.RemainTime));
        world.Pass(601);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        Assert.Equal(0, Free.Count);
        world.Pass(24 * Hour);
        Assert.Equal((2, 0), (Free.Count, Free.RemainTime));
    }

    [Fact]
    public void A_free_draw_is_news_until_the_player_has_seen_it()
    {
        Receive([
            new()
            {
                GachaId = 7,
                Count = 1,
                RemainTime = 60,
            },
        ]);
        Assert.True(IsLit("GACHA_PAGE") && IsLit("GACHA_SCENE_FREE"));
        castings.ApplyGachaCountHolder();
        Assert.True(!IsLit("GACHA_PAGE") && IsLit("GACHA_SCENE_FREE"));
        for (int i = 0; i < 2; i++)
        {
            world.Pass(31);
            castings.UpdateTimer();
        }
        Assert.True(IsLit("GACHA_PAGE"));

        menu.State = MenuState.ST_LOCK;
        castings.EvaluateTicker();
        Assert.False(IsLit("GACHA_SCENE"));
        Assert.True(Free.IsLocked);
    }

    [Fact]
    public void Bonus_points_are_news_when_they_pay_for_more()
    {
        account.SetUserAsset(new() { NormalCastingBonus = 250 });
        Receive([]);
        Assert.True(IsLit("GACHA_PAGE"));
        castings.ApplyGachaCountHolder();
        account.SetUserAsset(new() { NormalCastingBonus = 299 });
        castings.EvaluateTicker();
        Assert.False(IsLit("GACHA_PAGE"));
        account.SetUserAsset(new() { NormalCastingBonus = 300 });
        castings.EvaluateTicker();
        Assert.True(IsLit("GACHA_PAGE"));
        Assert.Equal(
            2,
            GameStateManager.Instance.GetState<BonusCountHolder>().GachaIdCount[(int)GachaBonusType.NORMAL]
        );
    }

    [Fact]
    public void Ten_draws_at_once_make_the_money_last()
    {
        account.SetUserAsset(new() { Gold = 1950 }); // twice ten for 900, and one for 100
        Receive([]);
        Assert.Equal(21, TickerManager.Instance.FindNode("CASTING_NORMAL_COUNT").CalculateIncrmTickerCount());
        Assert.False(IsLit("CASTING_SUPER_COUNT")); // without a price nobody can pay
        Assert.True(castings.CreateStarCastingList(GachaGradeType.Normal).Single().IsEnoughAsset());
        Assert.Equal(
            [8, 7],
            castings.CreateStarCastingList(GachaGradeType.Max).Select(static casting => casting.GachaBase.Id)
        );
    }

    [Fact]
    public void Pieces_of_a_star_buy_her()
    {
        castings.ApplyCharacterPieceInvenList(
            new()
            {
                CharacterPieceInvenList =
                [
                    new() { CharacterId = 1005, Count = 9 },
                    new() { CharacterId = 1006, Count = 99 },
                    new() { CharacterId = 1 },
                ],
            }
        );
        Assert.False(IsLit("SCOUT_PAGE"));
        castings.AddCharacterPiece(1005, 1);
        Assert.True(IsLit("SCOUT_PAGE"));
        Assert.Equal(
            ("STAR_SCOUT$1005", 10, 10, 500),
            castings
                .CreateCharacterPieceScoutList()
                .Select(static star => (star.TickerKey, star.PieceCount, star.ScoutPieceCost, star.ScoutGoldCost))
                .Single()
        );
        Assert.Equal([10, 500], castings.GetScoutCost(1005).Select(static cost => cost.Cost));
        Assert.Empty(castings.GetScoutCost(1006)); // stars of her grade are not for sale

        castings.AddCharacterPiece(1005, -10);
        Assert.Empty(castings.CreateCharacterPieceScoutList());
        Assert.False(IsLit("SCOUT_PAGE"));
    }

    [Fact]
    public void Two_scouts_with_one_ticket_share_a_badge()
    {
        castings.ApplyCharacterPieceInvenList(new());
        items.AddItem(13, 29);
        castings.EvaluateTicker();
        Assert.False(IsLit("SCOUT_PAGE"));
        items.AddItem(13, 1);
        castings.EvaluateTicker();
        Assert.Equal(1, TickerManager.Instance.FindNode("SCOUT_PAGE").CalculateIncrmTickerCount());
        Assert.Equal(
            [(30, 5000), (10, 0)],
            castings.CreateTicketPieceScoutList().Select(static scout => (scout.ScoutPieceCost, scout.ScoutGoldCost))
        );
    }

    [Fact]
    public void Tickets_light_the_badge_after_a_new_list_of_items()
    {
        castings.ApplyCharacterPieceInvenList(new());
        items.ItemList = [new() { Id = 13, Count = 29 }];
        castings.EvaluateTicker();
        Assert.False(IsLit("SCOUT_PAGE"));
        items.AddItem(13, 1);
        castings.EvaluateTicker();
        Assert.True(IsLit("SCOUT_PAGE"));
        castings.ApplyGachaCountHolder();
        Assert.False(IsLit("SCOUT_PAGE"));
    }

    [Fact]
    public void Players_hear_of_free_draws_while_they_are_away()
    {
        Receive([new() { GachaId = 7, Count = 2 }, new() { GachaId = 205, RemainTime = 50 }]);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        castings.ReserveLocalPush();
        Assert.Equal([307, 100_205], world.Front.Pushes.Keys); // the staff has the numbers from 500 on
        castings.CancelLocalPush();
        Assert.Empty(world.Front.Pushes);
    }

    [Fact]
    public void Of_events_the_last_dates_count_and_of_stars_the_order()
    {
        DateTime first = new(2026, 1, 1);
        DateTime last = new(2026, 2, 1);
        castings.ApplyGachaProbUpEvent([new() { GachaId = 7, EndDate = first }, new() { GachaId = 7, EndDate = last }]);
        Assert.Equal(last, castings.GetGachaProbUpEvent(7)!.EndDate);
        castings.ApplyPickUpGachaList(
            new() { PickUpGachaList = [new() { Sequence = 3 }, new() { Sequence = 1 }, new() { Sequence = 2 }] }
        );
        castings.ApplyPickUpGachaList(new() { PickUpGachaList = null! });
        Assert.Equal([1, 2, 3], castings.GetPickupGachaData().PickUpGachaList.Select(static star => star.Sequence));
    }
}

/// <summary>A menu whose parts are all in one state.</summary>
sealed class OpenMenu : IUserMenuContentsMapper
{
    public MenuState State { get; set; } = MenuState.ST_UNLOCK;

    public MenuState GetMenuContentsState(int contentsId) => State;

    public MenuState GetMenuContentsState(string contentsName) => State;
}
