/*
 * Checks the small lookup tables: account levels, menu contents, icons, currencies, help pages,
 * regions, quotes and other games. Most tests load an EtcTablesLoader from table texts and query
 * it directly or through one of its interfaces, while the last one passes rows to the loaders
 * itself. The cases mainly settle which row wins if a key is repeated and what an unknown key
 * returns, which is null, 0, or an empty value depending on the table.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class EtcTests
{
    [Fact]
    public void Account_levels_are_calculated_from_experience()
    {
        IUserExpMapper exps = new EtcTablesLoader().With(("Etc/vl2_bt_exp", "level,exp\n3,600\n1,100\n2,300\n"));
        // The rows are not in order, so the highest level must not be taken from the last row. It
        // needs no further experience and returns 0, as an unknown level does.
        Assert.Equal((3, 100, 0, 0), (exps.GetMaxLevel(), exps.GetUserExp(1), exps.GetUserExp(3), exps.GetUserExp(9)));
        // The result is the lowest level whose experience is not exceeded: 100 is still level 1,
        // 101 is level 2, and 601 is above the last row and gives 0.
        Assert.Equal((1, 2, 0), (exps.GetUserLevel(100), exps.GetUserLevel(101), exps.GetUserLevel(601)));
        // Here, reaching the limit is enough, so 100 ends level 1. Level 3 has a limit of 0, so
        // the answer is true even without experience.
        Assert.Equal(
            (true, false, true),
            (exps.IsUserLevelChanged(1, 100), exps.IsUserLevelChanged(1, 99), exps.IsUserLevelChanged(3, 0))
        );
        // Level 2 needs 300, so 250 remain after 50.
        Assert.Equal((250, 0), (exps.GetRemainExp(2, 50), exps.GetRemainExp(3, 50)));
        Assert.Equal(
            (0.5f, 0f, 0f),
            (exps.GetUserExpRatio(2, 150), exps.GetUserExpRatio(3, 10), exps.GetUserExpRatio(9, 10))
        );
    }

    [Fact]
    public void Menu_contents_have_unlock_conditions()
    {
        IMenuContentsMapper menu = new EtcTablesLoader().With(
            (
                "Etc/unlock_contents",
                "contents_id,contents_name,condition_clear_count,condition_user_level,condition_episode_complete\n7,SHOP,2,5,1\n8,SHOP,0,0,0\n9,__HIDDEN_COMMAND_105__,0,0,0\n"
            )
        );
        // The order of the conditions is fixed and differs from that of the columns.
        Assert.Equal(
            [(ConditionType.CT_Level, 5), (ConditionType.CT_ClearCount, 2), (ConditionType.CT_ClearStoryEpisodeNo, 1)],
            menu.GetMenuContents("SHOP")!.UnlockConditions.Select(condition => (condition.Key, condition.Value))
        );
        // Entry 8 is dropped because its name is already taken by 7. Having no conditions is not
        // the reason, as 9 has none either and is kept.
        Assert.Null(menu.GetMenuContents(8));
        Assert.Equal([7, 9], menu.GetAllMenuContents().Select(entry => entry.ContentsId));
        // The number of a hidden command is part of its name.
        Assert.Equal(9, menu.GetHiddenCommand(105)!.ContentsId);
    }

    [Fact]
    public void Icons_and_currency_IDs_are_found()
    {
        var etc = new EtcTablesLoader().With(
            (
                "Etc/icon_path",
                "type,id,size,sprite_name\nitem,7,normal,first\nitem,7,normal,second\nasset,7,normal,coin\n"
            ),
            ("Etc/vl2_bt_asset_type", "asset_type_id,type\n2,GOLD\n3,GOLD\n")
        );
        // The first of two rows with the same key is kept, here and for the currency IDs below.
        Assert.Equal("first", etc.GetIconPath(IconType.Item, 7, IconSizeType.Normal)!.SpriteName);
        Assert.Null(etc.GetIconPath(IconType.Item, 7, IconSizeType.Big));
        Assert.Equal((2, 0), (etc.GetAssetId(AssetType.Gold), etc.GetAssetId(AssetType.Cash)));
    }

    [Theory]
    [InlineData("KR", "k")]
    [InlineData("jp", "j")]
    [InlineData("cn", "")]
    public void Help_pages_depend_on_the_country(string nation, string page)
    {
        // The country is static and shared with other tests, so it is restored even if an
        // assertion fails.
        var previousNation = TableSource.GetCountry;
        TableSource.GetCountry = () => nation;
        try
        {
            var etc = new EtcTablesLoader().With(("Etc/helpLinkUrl", "scene_id,url_kr,url_jp\n4,k,j\n"));
            // KR works in either case. A country without its own column has an empty address, as
            // has an unknown scene.
            Assert.Equal((page, ""), (etc.GetHelpLinkUrl(4), etc.GetHelpLinkUrl(5)));
        }
        finally
        {
            TableSource.GetCountry = previousNation;
        }
    }

    [Fact]
    public void Unknown_regions_have_empty_texts()
    {
        // The result is never null here: an unknown region keeps the requested ID, so callers can
        // show it without a check.
        var region = new EtcTablesLoader().GetSectorInfoBase(9);
        Assert.Equal((9, "", ""), (region.Id, region.SectorName, region.IconPath));
    }

    [Fact]
    public void Rows_with_the_same_key_are_grouped_in_their_order()
    {
        var quotes = new ManagerQuoteLoader([
            new() { PriorityKey = 2, Text = "b" },
            new() { PriorityKey = 1, Text = "a" },
            new() { PriorityKey = 2, Text = "c" },
        ]);
        // Quotes collect all rows of a key, and an unknown key gives an empty list. Games keep
        // only the first row, and an unknown one is null.
        Assert.Equal(["b", "c"], quotes.GetReadOnlyContextList(2).Select(static quote => quote.Text));
        Assert.Empty(quotes.GetReadOnlyContextList(3));
        var games = new MoreGamesLoader([new() { AppId = 7, Name = "first" }, new() { AppId = 7, Name = "second" }]);
        Assert.Equal(("first", null), (games.GetMoreGames(7)!.Name, games.GetMoreGames(8)));
    }
}
