using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The sample content as a game has it after its update: its tables, and its pictures when they are asked for. Without made content there are no pictures.</summary>
sealed class SampleWorld : IDisposable
{
    static readonly Lazy<VL2DataManager> tables = new(static () =>
    {
        var hub = new VL2DataManager();
        hub.Load(new(TableForm.Texts, Repository.File("content/tables")));
        return hub;
    });
    static (IUIStringMapper UI, IPopupStringMapper Popup)? words;

    readonly Resources resources = Machine.Resources;
    readonly (bool, IUIStringMapper, IPopupStringMapper) usualWords = (StringAccessor.IsOpened, StringAccessor.UI, StringAccessor.Popup);
    readonly (VL2DataManager?, VL2UserManager?) usualData = (VL2Util.tableDataManager, VL2Util.userDataManager);
    readonly string folder;

    public SampleWorld()
    {
        Tables = tables.Value;
        words ??= (StringAccessor.UI, StringAccessor.Popup);
        (StringAccessor.UI, StringAccessor.Popup) = words.Value;
        StringAccessor.IsOpened = true;
        (VL2Util.tableDataManager, VL2Util.userDataManager) = (Tables, new());

        folder = Path.Combine(resources.PlayerFolder, "sample-world");
        Machine.Resources = new FolderResources(Repository.Made, folder);
        Patcher.SetupDocumentPath();
        var updated = PathHelper.DocumentRootPath + PathHelper.DocumentSubPath;
        Directory.CreateDirectory(Path.GetDirectoryName(updated)!);
        if (!Directory.Exists(updated)) Directory.CreateSymbolicLink(updated, $"{ContentFolders.BuiltIn}/{ContentFolders.InstallPackName}");
    }

    public VL2DataManager Tables { get; }

    /// <summary>A star that somebody has had for a while.</summary>
    public CharacterData Star(int id, int grade, int level, bool awakened = false, int invenId = StarPreview.NoInvenId) => StarPreview.Of(new UserCharacter
    {
        CharacterId = id, CharacterInvenId = invenId, Grade = grade, Level = level, SkillLevel = 3, TypeLevel = 1, IsAwaken = awakened, CostumeId = awakened ? 2 : 1,
    }, Tables);

    public void Dispose()
    {
        Machine.Resources = resources;
        (StringAccessor.IsOpened, StringAccessor.UI, StringAccessor.Popup) = usualWords;
        (VL2Util.tableDataManager, VL2Util.userDataManager) = usualData;
        Directory.Delete(folder, recursive: true);
    }
}
