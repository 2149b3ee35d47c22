using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

public sealed class CastingTests : IDisposable
{
    const int Hour = 3600;

    readonly PlayerFixture fixture = new();
    readonly TestMenuContents menu = new();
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

    public void Dispose() => fixture.Dispose();

    void Receive(List<UserGachaFreeStatus> free) =>
        castings.ApplyGachaFreeStatusResponse(new() { GachaFreeStatusList = free });

    IUserGachaFreeStatus Free => castings.CreateFreeStarCastingList().Single().UserGachaFreeStatus!;

    [Fact]
    public void Free_draws_have_a_waiting_time_and_are_restored_together()
    {
        Receive([
            new()
            {
                GachaId = 7,
                Count = 2,
                RemainTime = 5 * Hour,
            },
            new() { GachaId = 7, Count = 1 },
            new() { GachaId = 99 },
        ]);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        Assert.Equal((1, 600, 5 * Hour), (Free.Count, Free.CoolTime, Free.RemainTime));
        fixture.Advance(601);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        Assert.Equal(0, Free.Count);
        fixture.Advance(5 * Hour);
        Assert.Equal((2, 0), (Free.Count, Free.RemainTime));
    }

    [Fact]
    public void A_free_draw_shows_a_badge_until_the_player_has_seen_it()
    {
        Receive([
            new()
            {
                GachaId = 7,
                Count = 1,
                RemainTime = 60,
            },
        ]);
        Assert.True(IsBadgeVisible("GACHA_PAGE") && IsBadgeVisible("GACHA_SCENE_FREE"));
        castings.ApplyGachaCountHolder();
        Assert.True(!IsBadgeVisible("GACHA_PAGE") && IsBadgeVisible("GACHA_SCENE_FREE"));
        for (int i = 0; i < 2; i++)
        {
            fixture.Advance(31);
            castings.UpdateTimer();
        }
        Assert.True(IsBadgeVisible("GACHA_PAGE"));

        menu.State = MenuState.ST_LOCK;
        castings.EvaluateTicker();
        Assert.False(IsBadgeVisible("GACHA_SCENE"));
        Assert.True(Free.IsLocked);
    }

    [Fact]
    public void Bonus_points_show_a_badge_when_they_pay_for_another_casting()
    {
        account.SetUserAsset(new() { NormalCastingBonus = 250 });
        Receive([]);
        Assert.True(IsBadgeVisible("GACHA_PAGE"));
        castings.ApplyGachaCountHolder();
        account.SetUserAsset(new() { NormalCastingBonus = 299 });
        castings.EvaluateTicker();
        Assert.False(IsBadgeVisible("GACHA_PAGE"));
        account.SetUserAsset(new() { NormalCastingBonus = 300 });
        castings.EvaluateTicker();
        Assert.True(IsBadgeVisible("GACHA_PAGE"));
        Assert.Equal(
            2,
            GameStateManager.Instance.GetState<BonusCountHolder>().GachaIdCount[(int)GachaBonusType.NORMAL]
        );
    }

    [Fact]
    public void Affordable_draws_include_the_discount_for_ten()
    {
        int shownCount = 0;
        TickerManager.Instance.FindNode("CASTING_NORMAL_COUNT").RegisterNodeObserver((_, count) => shownCount = count);
        // Enough for two packs of ten at 900 each, and for one single draw at 100.
        account.SetUserAsset(new() { Gold = 1950 });
        Receive([]);
        Assert.Equal(21, shownCount);
        // A casting whose price is 0 in the table is never affordable.
        Assert.False(IsBadgeVisible("CASTING_SUPER_COUNT"));
        Assert.True(castings.CreateStarCastingList(GachaGradeType.Normal).Single().IsEnoughAsset());
        Assert.Equal(
            [8, 7],
            castings.CreateStarCastingList(GachaGradeType.Max).Select(static casting => casting.GachaBase.Id)
        );
    }

    [Fact]
    public void A_star_can_be_scouted_with_enough_of_her_pieces()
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
        Assert.False(IsBadgeVisible("SCOUT_PAGE"));
        castings.AddCharacterPiece(1005, 1);
        Assert.True(IsBadgeVisible("SCOUT_PAGE"));
        Assert.Equal(
            ("STAR_SCOUT$1005", 10, 10, 500),
            castings
                .CreateCharacterPieceScoutList()
                .Select(static star => (star.TickerKey, star.PieceCount, star.ScoutPieceCost, star.ScoutGoldCost))
                .Single()
        );
        Assert.Equal([10, 500], castings.GetScoutCost(1005).Select(static cost => cost.Cost));
        // Stars of this grade can't be scouted.
        Assert.Empty(castings.GetScoutCost(1006));

        castings.AddCharacterPiece(1005, -10);
        Assert.Empty(castings.CreateCharacterPieceScoutList());
        Assert.False(IsBadgeVisible("SCOUT_PAGE"));
    }

    [Fact]
    public void Scouts_that_cost_the_same_ticket_share_a_badge()
    {
        castings.ApplyCharacterPieceInvenList(new());
        items.AddItem(13, 29);
        castings.EvaluateTicker();
        Assert.False(IsBadgeVisible("SCOUT_PAGE"));
        items.AddItem(13, 1);
        castings.EvaluateTicker();
        Assert.Equal(1, TickerManager.Instance.FindNode("SCOUT_PAGE").CalculateIncrmTickerCount());
        Assert.Equal(
            [(30, 5000), (10, 0)],
            castings.CreateTicketPieceScoutList().Select(static scout => (scout.ScoutPieceCost, scout.ScoutGoldCost))
        );
    }

    [Fact]
    public void Scout_tickets_show_the_badge_after_the_item_list_was_replaced()
    {
        castings.ApplyCharacterPieceInvenList(new());
        items.ItemList = [new() { Id = 13, Count = 29 }];
        castings.EvaluateTicker();
        Assert.False(IsBadgeVisible("SCOUT_PAGE"));
        items.AddItem(13, 1);
        castings.EvaluateTicker();
        Assert.True(IsBadgeVisible("SCOUT_PAGE"));
        castings.ApplyGachaCountHolder();
        Assert.False(IsBadgeVisible("SCOUT_PAGE"));
    }

    [Fact]
    public void Notifications_announce_free_draws()
    {
        Receive([new() { GachaId = 7, Count = 2 }, new() { GachaId = 205, RemainTime = 50 }]);
        castings.UpdateGachaFreeStatusAfterPerformGacha(7);
        castings.ReserveLocalPush();
        // The IDs from 500 on belong to the notifications about lessons, so casting 205 uses a higher range.
        Assert.Equal([307, 100_205], fixture.UI.Pushes.Keys);
        castings.CancelLocalPush();
        Assert.Empty(fixture.UI.Pushes);
    }

    [Fact]
    public void The_last_event_of_a_casting_is_used_and_featured_stars_are_sorted()
    {
        DateTime first = new(2026, 1, 1);
        DateTime last = new(2026, 2, 1);
        castings.ApplyGachaProbUpEvent([new() { GachaId = 7, EndDate = first }, new() { GachaId = 7, EndDate = last }]);
        Assert.Equal(last, castings.GetGachaProbUpEvent(7)!.EndDate);
        castings.ApplyPickUpGachaList(
            new() { PickUpGachaList = [new() { Sequence = 3 }, new() { Sequence = 1 }, new() { Sequence = 2 }] }
        );
        castings.ApplyPickUpGachaList(new());
        Assert.Equal([1, 2, 3], castings.GetPickupGachaData().PickUpGachaList!.Select(static star => star.Sequence));
    }
}

/// <summary>A menu in which all features have the same state. They are unlocked by default.</summary>
sealed class TestMenuContents : IUserMenuContentsMapper
{
    public MenuState State { get; set; } = MenuState.ST_UNLOCK;

    public MenuState GetMenuContentsState(int contentsId) => State;

    public MenuState GetMenuContentsState(string contentsName) => State;
}
