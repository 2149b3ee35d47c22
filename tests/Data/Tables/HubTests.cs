using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class HubTests : IDisposable
{
    const string Shops = "Shop/vl2_bt_shop";
    const string Packages = "Shop/vl2_bt_package";
    const string Texts = "String/ui_strings_cn";

    readonly TestFolder folder = new();
    readonly GameHost host = GameHost.CreateForTests(() => Template.Create<RoutineTaskManager>());
    readonly Hub hub = new();
    readonly List<string> calls = [];

    public HubTests()
    {
        TableSource.Current = new(TableFormat.Packs, folder.Path);
        WritePack("String_cn", ("ui_strings_cn", hub.Texts.Encode("id,text_KR\nA,Hello\n"u8.ToArray())));
        WritePack(
            "Shop",
            ("vl2_bt_shop", hub.Shops.Encode("shop_id,type\n7,PACKAGE\n"u8.ToArray())),
            ("vl2_bt_package", hub.Packages.Encode("package_id,cost\n1,10\n1,20\n2,30\n"u8.ToArray()))
        );
    }

    public void Dispose()
    {
        TableSource.Current = null!;
        host.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// A hub with two groups. The second group takes several frames to load and records its progress.
    /// </summary>
    sealed class Hub : TableHub
    {
        public GameTable<UIString> Texts { get; } = new("String/ui_strings_");
        public GameTable<int, ShopBase> Shops { get; } = new(HubTests.Shops, row => row.ShopId);
        public GameTable<int, PackageBase> Packages { get; } =
            new(HubTests.Packages, row => row.PackageId, DuplicateKeys.KeepFirst);
        public List<string> Progress { get; } = [];

        public Hub() => Groups = [new TestGroup("String", Texts), new ShopGroup(this)];

        sealed class ShopGroup(Hub hub) : TableManager("Shop")
        {
            public override IEnumerable<GameTable[]> GetLoadBatches()
            {
                yield return [hub.Shops];
                Thread.Sleep(45);
                hub.Progress.Add($"{hub.Shops.Rows.Count} shops, {hub.Packages.Rows.Count} packages");
                yield return [hub.Packages];
                hub.Progress.Add($"{hub.Packages.Rows.Count} packages");
            }
        }
    }

    void WritePack(string name, params (string Table, byte[] Content)[] tables)
    {
        var pack = new PackWriter();
        foreach (var (table, content) in tables)
            pack.Add(table + ".bsv", content);
        File.WriteAllBytes(folder.File(name + ".fpk"), pack.ToArray());
    }

    void Open() => hub.Open(() => calls.Add("done"), error => calls.Add(error.Message));

    void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            host.Step();
    }

    /// <summary>Number of mounted packs, counted by the program's open files.</summary>
    int OpenPacks =>
        Directory
            .GetFiles("/proc/self/fd")
            .Count(file =>
                File.ResolveLinkTarget(file, false)?.FullName.StartsWith(folder.Path, StringComparison.Ordinal) == true
            );

    /// <summary>The built-in texts replace damaged ones, so that the game can start and repair its files.</summary>
    /// <param name="damaged">Content of the damaged pack, or null for a valid pack with a damaged table.</param>
    [Theory]
    [InlineData("no pack at all")]
    [InlineData(null)]
    public void Damaged_texts_are_reported_and_replaced_by_the_built_in_ones(string? damaged)
    {
        var texts = (
            "ui_strings_cn",
            new GameTable<UIString>("String/ui_strings_").Encode("id,text_KR\nA,Built in\n"u8.ToArray())
        );
        var popups = (
            "popup_strings_cn",
            new GameTable<PopupString>("String/popup_strings_").Encode("id,text_KR\nB,Built in\n"u8.ToArray())
        );
        var resources = Platform.Resources;
        Platform.Resources = new FolderResources(folder.File("program"), folder.File("player"));
        try
        {
            Directory.CreateDirectory(TableSource.BuiltIn.Folder);
            WritePack($"{TableSource.BuiltIn.Folder}/String_cn", texts, popups);
            if (damaged != null)
                File.WriteAllText(folder.File("String_cn.fpk"), damaged);
            else
                WritePack("String_cn", ("ui_strings_cn", new byte[100]), popups);

            int reports = 0;
            var opening = Routine.Start(VL2DataManager.OpenStringTable(damaged: () => reports++));
            while (!opening.IsDone)
                host.Step();

            Assert.Equal((1, "Built in"), (reports, "A".UiLocalize()));
        }
        finally
        {
            Platform.Resources = resources;
        }
    }

    [Fact]
    public void Groups_are_loaded_over_several_frames_and_the_callback_is_called_once()
    {
        Open();
        Assert.Equal((true, false, 0), (hub.IsOpen, hub.IsDone, calls.Count));
        Assert.Equal("already open TDM", Assert.Throws<InvalidOperationException>(Open).Message);

        Step(10);
        Assert.Equal((true, 3, "done"), (hub.IsDone, hub.LoadCount, Assert.Single(calls)));
        Assert.Equal(["1 shops, 0 packages", "3 packages"], hub.Progress);
        Assert.Equal(0, OpenPacks);
        Assert.Equal("Hello", hub.Texts.Rows[0].Text);
        Assert.Equal((ShopType.Package, 10), (hub.Shops.Find(7)!.ShopType, hub.Packages.Find(1)!.Cost));
        Assert.Null(hub.Shops.Find(8));
    }

    [Fact]
    public void Closing_the_hub_while_it_loads_closes_all_packs()
    {
        Open();
        Assert.Equal(1, OpenPacks);
        hub.Close();
        Assert.Equal(0, OpenPacks);
        Step(10);
        Assert.Empty(calls);

        Open();
        Step(10);
        Assert.Equal("done", Assert.Single(calls));
    }

    [Theory]
    [InlineData("shop_id\n7\n7\n", "Shop/vl2_bt_shop, shop_id 7: another row has the key 7")]
    [InlineData(null, "Shop/vl2_bt_shop, the table is missing")]
    public void Errors_name_the_table_and_the_hub_can_be_opened_again(string? shops, string message)
    {
        var validPack = File.ReadAllBytes(folder.File("Shop.fpk"));
        WritePack(
            "Shop",
            shops == null ? [] : [("vl2_bt_shop", hub.Shops.Encode(System.Text.Encoding.UTF8.GetBytes(shops)))]
        );
        Open();
        Step(10);
        Assert.Equal((message, false, 0), (Assert.Single(calls), hub.IsOpen, OpenPacks));

        File.WriteAllBytes(folder.File("Shop.fpk"), validPack);
        Open();
        Step(10);
        Assert.Equal([message, "done"], calls);
    }

    [Fact]
    public void CSV_files_are_read_unless_there_is_a_stored_table_beside_them()
    {
        Directory.CreateDirectory(folder.File("String"));
        Directory.CreateDirectory(folder.File("Shop"));
        File.WriteAllText(folder.File(Texts + ".csv"), "id,text_KR\nA,Edited\n");
        File.WriteAllText(folder.File(Shops + ".csv"), "shop_id\n8\n");
        File.WriteAllText(folder.File(Packages + ".csv"), "package_id,cost\n1,edited\n");

        var source = new TableSource(TableFormat.Csv, folder.Path);
        Assert.Equal(
            "Shop/vl2_bt_package, row 2, cost: 'edited' is not a valid number",
            Assert.Throws<TableException>(() => hub.Load(source)).Message
        );

        File.WriteAllBytes(folder.File(Packages + ".bsv"), hub.Packages.Encode("package_id,cost\n1,99\n"u8.ToArray()));
        hub.Load(source);
        Assert.Equal(("Edited", 99), (hub.Texts.Rows[0].Text, hub.Packages.Find(1)!.Cost));
    }

    [Theory]
    [InlineData("String/ui_strings_cn", "String_cn", "ui_strings_cn")]
    [InlineData("Scenario/Talk_cn/prologue_script", "Scenario_cn", "Talk_cn/prologue_script")]
    [InlineData("Scenario/Sequence/prologue_seq", "Scenario", "Sequence/prologue_seq")]
    public void Tables_are_located_in_packs(string table, string pack, string path) =>
        Assert.Equal((pack, path), TableSource.GetLocation(table));
}
