using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// The star room of a new player, with the real server and helpers of every kind. Tests can replace replies of the
/// server.
/// </summary>
sealed class StarRoomGame : IDisposable
{
    // Character IDs. Pep, Plum and Zap are helpers, who are used up to improve other stars.
    public const int Mira = 1;
    public const int Noa = 2;
    public const int Suni = 5;
    public const int Cosmo = 103;
    public const int Pep = 901;
    public const int Plum = 904;
    public const int Zap = 906;

    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public StarRoomGame()
    {
        game = new(server, GameDefine.ENUM_SCENE_STARROOM, isNew: true);
        server.UpdateAccounts(static player =>
        {
            player.Account.Gold = 1_000_000;
            foreach (int stone in (int[])[1001, 1002, 1003])
                player.Give(RewardType.RT_ITEM, stone, 400);
            player.Give(RewardType.RT_CHARACTER, Pep, 12);
            player.Give(RewardType.RT_CHARACTER, Plum, 3);
            player.Give(RewardType.RT_CHARACTER, Zap, 6);

            // Suni needs all normal boosts before she can receive super boosts.
            var boostedStars = player
                .GetAll<Server.Star>()
                .Where(static star => star is { CharacterId: Suni, StatUpLevel: > 0 });
            foreach (var star in boostedStars)
            {
                star.StatUpLevel = 5;
                player.Put(star);
            }
        });
        Platform.Http = Connection;
        ReloadData();
    }

    public InterceptingHttpClient Connection { get; } = new();
    public StartedGame Game => game;
    public static VL2UserManager Player => VL2Util.userDataManager!;
    public static StarRoomSceneConfig SceneConfig => BootedGame.GetConfig<StarRoomSceneConfig>();

    /// <summary>
    /// The player's gold, the number of their stars, and the number of small vocal stones, which improvements use up.
    /// </summary>
    public static (int Gold, int Stars, int Stones) Resources =>
        (Player.User.Asset.Gold, Player.CharacterManager.GetCharacterCount(), Player.ItemManager.GetItem(1001).Count);

    /// <summary>Returns the player's copy of a star with the highest level.</summary>
    public static CharacterData GetStar(int id) =>
        Player
            .CharacterManager.GetCharacterList()
            .Where(star => star.UserCharacter.CharacterId == id)
            .MaxBy(static star => star.GetLevel())!;

    public static List<ReuseCharacterSlotData> GetSlotData(Popup page) =>
        [.. page.Object.FindInChildren<UIReuseGrid>()!.m_listData!.Cast<ReuseCharacterSlotData>()];

    /// <summary>Loads what a test has changed on the server.</summary>
    public void ReloadData()
    {
        bool isLoaded = false;
        new WebRequest2().getCharacterInvenList().getGameAsset().getItemInvenList().Request(_ => isLoaded = true);
        game.Await(() => isLoaded);
    }

    /// <summary>Opens the list of a mode.</summary>
    public StarRoomSceneStarListPage OpenList(StarRoomMode mode)
    {
        SceneConfig.OnClickModeButton(mode);
        return Await<StarRoomSceneStarListPage>();
    }

    /// <summary>Opens the list of a mode and selects a star there, which opens another page.</summary>
    public T OpenPage<T>(StarRoomMode mode, int star)
        where T : Popup
    {
        var list = OpenList(mode);
        int invenId = GetStar(star).UserCharacter.CharacterInvenId;
        SceneConfig.OnClickStarSlot(list, GetSlotData(list).Find(row => row.InvenId == invenId)!, mode);
        return Await<T>();
    }

    /// <summary>Checks copies of a star in the list of a page.</summary>
    public static void Check(StarRoomScenePageBase page, int star, int count = 1)
    {
        var uncheckedCopies = GetSlotData(page)
            .Where(row => !row.Check && row.CharacterData!.UserCharacter.CharacterId == star);
        foreach (var row in uncheckedCopies.Take(count))
            page.ToggleCheckData(row);
    }

    /// <summary>Waits until a popup is open, and returns it.</summary>
    public T Await<T>()
        where T : Popup
    {
        game.Await(static () => SceneObject.Root.FindInChildren<T>() is { IsOpen: true } && !LoadingIndicator.IsOpen);
        game.Advance(0.5);
        return SceneObject.Root.FindInChildren<T>()!;
    }

    public void Settle() => game.Settle();

    public void Dispose()
    {
        game.Await(static () => true); // Waits for images that are still loading.
        game.Dispose();
        server.Dispose();
    }
}
