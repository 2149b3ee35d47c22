using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the functions with which screens look up rows of the loaded tables.</summary>
public sealed class TableRowTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly VL2DataManager tables = new();

    public TableRowTests()
    {
        VL2Util.tableDataManager = tables;
        VL2Util.userDataManager = new();
    }

    public void Dispose()
    {
        VL2Util.tableDataManager = null;
        VL2Util.userDataManager = null;
        host.Dispose();
    }

    [Theory]
    [InlineData(0, "Atlases/Character/Thumbnail/00001_mira_a", "00001_mira_a")]
    [InlineData(2, "Atlases/Character/Thumbnail_a/00001_mira_a_a", "00001_mira_a_a")]
    [InlineData(101, "Atlases/Character/Thumbnail_c/lights", "mira_lights")]
    public void The_thumbnail_of_a_star_depends_on_the_costume(int costume, string path, string sprite)
    {
        tables.CharacterManager.With(
            ("character/vl2_bt_character", "character_id,sprite_name,atlas_name\n1,00001_mira_a,00001_mira_a\n")
        );
        tables.CostumeManager.With(
            ("Costume/vl2_bt_costume", "costume_id,character_id\n1,0\n2,0\n101,1\n"),
            ("Costume/costumeUI_cn", "id,ui_type,atlas_name,sprite_name\n101,COSTUME,lights,mira_lights\n")
        );

        var face = new CharacterThumbnailBase(
            tables.CharacterManager.GetCharacterBase(1)!,
            tables.CostumeManager.GetCostume(costume)
        );
        Assert.Equal((path, sprite), (face.AtlasPath, face.SpriteName));
    }

    [Fact]
    public void Currency_rewards_refer_to_the_row_of_their_currency()
    {
        ((EtcTablesLoader)tables.AssetLoader).With(("Etc/vl2_bt_asset_type", "asset_type_id,type\n1,CASH\n2,GOLD\n"));
        var reward = VL2Util.MakeRewardData(RewardType.RT_GOLD, 0, 500);
        Assert.Equal((RewardType.RT_ASSET, 2, 500), (reward.RewardType, reward.RewardId, reward.RewardValue));
        Assert.Equal(AssetType.Gold, VL2Util.GetAssetType(reward.RewardType, reward.RewardId));
        Assert.Equal(AssetType.MaxAssetType, VL2Util.GetAssetType(RewardType.RT_ITEM, 2));
    }

    [Fact]
    public void Tables_can_permit_additional_characters_in_nicknames()
    {
        tables.ConfigManager.With(("Config/vl2_bt_nickname_unicode", "start_unicode,end_unicode\n4E00,9FD5\n"));
        Assert.Equal((true, false), (VL2Util.IsCharPermittedForNick('星'), VL2Util.IsCharPermittedForChat('星')));
    }
}
