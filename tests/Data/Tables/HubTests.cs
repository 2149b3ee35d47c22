using Velmora.Data;

namespace Velmora.Tests;

public class HubTests
{
    sealed class Shops : TableManager
    {
        readonly Table<int, ShopBase> shops = new("Shop/vl2_bt_shop", row => row.ShopId);
        readonly Table<int, PackageBase> packages = new("Shop/vl2_bt_package", row => row.PackageId, Repeated.FirstWins);

        public Shops() : base("Shop") { }

        public List<string> Seen { get; } = [];
        public ShopBase? Shop(int id) => shops.Find(id);
        public PackageBase? Package(int id) => packages.Find(id);

        public override IEnumerable<Table[]> Waves()
        {
            yield return [shops];
            Seen.Add($"{shops.Rows.Count} shops, {packages.Rows.Count} packages");
            yield return [packages];
            Seen.Add($"{packages.Rows.Count} packages");
        }
    }

    [Fact]
    public void Loads_a_group_in_waves()
    {
        using var folder = new TestFolder();
        TestTables.Write(folder, "Shop/vl2_bt_shop", "shop_id,name,type\n7,Corner,PACKAGE\n");
        TestTables.Write(folder, "Shop/vl2_bt_package", "package_id,cost\n1,10\n1,20\n2,30\n");

        var shops = new Shops();
        shops.Load(new(TableForm.Texts, folder.Path));

        Assert.Equal(["1 shops, 0 packages", "3 packages"], shops.Seen);
        Assert.Equal(("Corner", ShopType.Package), (shops.Shop(7)!.Name, shops.Shop(7)!.ShopType));
        Assert.Equal(10, shops.Package(1)!.Cost);
        Assert.Null(shops.Shop(8));
    }

    [Theory]
    [InlineData("shop_id\n7\n7\n", "Shop/vl2_bt_shop, shop_id 7: another row has the key 7")]
    [InlineData("shop_id,limit_count\n7,\n8,abc\n", "Shop/vl2_bt_shop, row 3, limit_count: 'abc' is no number")]
    [InlineData(null, "Shop/vl2_bt_shop, the table is missing")]
    public void An_error_names_the_table_and_the_row(string? text, string message)
    {
        using var folder = new TestFolder();
        if (text != null) TestTables.Write(folder, "Shop/vl2_bt_shop", text);
        Assert.Equal(message, Assert.Throws<TableException>(() => new Shops().Load(new(TableForm.Texts, folder.Path))).Message);
    }
}
